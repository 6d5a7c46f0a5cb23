/*
 * Holds the state and actions behind the settings: the choice of country and language, and the two
 * ways out of an account. Both hooks ask the user first, through a sheet or dialog tied to the
 * open page, and act only on an answer. Changing the language and signing out also renew pages,
 * since what those hold may belong to the former language or user.
 */
import { computed, ref } from 'vue'
import { useSubmit } from '@/components/record/submit'
import { openActions, openDialog } from '@/runtime/feedback'
import { onShow } from '@/runtime/page'
import { renewPages } from '@/runtime/stack'
import { isUnanswered, renewAppInfo } from '@/shell/http'
import { changeCountry, setLocale } from '@/shell/language'
import { usePage } from '@/shell/page'
import { renamePlaces } from '@/shell/place-names'
import { getCountry, getToken } from '@/shell/session'
import { store } from '@/shell/store'
import { loadUserInfo, logOut } from '@/shell/user'
import { listOf, toNumber } from '@/shell/values'
import { currentLocale, useTexts, type Locale } from '@/texts'

/**
 * Time between the message after signing out and the move to the home tab, so that it can be read.
 */
const LEAVE_MS = 1000

/**
 * Languages that the mall lists beyond these two are filtered out, and the codes left are narrowed
 * for `setLocale` and `t[code]`.
 */
const isLocale = (code: string): code is Locale => code === 'zh' || code === 'en'

/** The choice of country and language. */
export function usePreferences() {
  const page = usePage()
  const t = useTexts('system.setting')
  const base = useTexts('common.base')
  const country = ref(getCountry())
  const countries = computed(() => listOf(store.appInfo?.country_list))
  const locales = computed(() =>
    listOf(store.appInfo?.lang_list)
      .map(({ lang }) => lang)
      .filter(isLocale),
  )

  async function pick<T>(rows: T[], label: (row: T) => string): Promise<T | undefined> {
    // The answer serves as an index, so one that fits no row gives undefined, which the callers
    // take as no choice.
    return rows[await page.whileOpen(openActions(rows.map(label), base.cancel))]
  }

  async function load(): Promise<void> {
    await page.setBasePanel()
    country.value = getCountry()
  }

  async function chooseCountry(): Promise<void> {
    // The countries come from the application info. If it is absent, one more load is tried before
    // the user is told of a network error.
    if (!store.appInfo) await load()
    if (!store.appInfo) return page.toast(base.net_error)
    const chosen = await pick(countries.value, ({ name }) => name)
    if (!chosen || chosen.py === country.value) return
    country.value = chosen.py
    await changeCountry(chosen.py)
  }

  async function chooseLanguage(): Promise<void> {
    const locale = await pick(locales.value, (code) => t[code])
    if (!locale || locale === currentLocale()) return
    await setLocale(locale)
    // `setLocale` may end without the language having changed; then nothing is renewed and no
    // success is announced.
    if (locale !== currentLocale()) return
    // The application info and the other pages hold the mall's texts in the former language.
    void renewAppInfo()
    void renamePlaces()
    renewPages((other) => other === page.self || other.typed)
    page.toast(t.changelang_tip_before + t[locale] + t.changelang_tip_after)
  }

  return {
    countryName: computed(() => countries.value.find(({ py }) => py === country.value)?.name),
    locales,
    load,
    chooseCountry,
    chooseLanguage,
  }
}

/** Signing out and closing the account. */
export function useAccountExit() {
  const page = usePage()
  const t = useTexts('system.setting')
  const base = useTexts('common.base')
  const signedIn = ref(Boolean(getToken()))
  const leaving = ref(false)
  const { busy, submit } = useSubmit({ stay: true })
  /** 0: nothing requested; 1: the user has applied to close the account. */
  let cancelState = 0

  const checkToken = () => (signedIn.value = Boolean(getToken()))
  onShow(checkToken)
  void page.whileOpen(loadUserInfo(true)).then((user) => {
    // An application sent from here may have set 1 before this earlier request is answered with 0;
    // `||=` keeps the 1.
    cancelState ||= toNumber(user?.is_cancel)
    checkToken()
  })

  async function confirm(content: string, title?: string): Promise<boolean> {
    const dialog = openDialog({ title, content, confirmText: base.yes, cancelText: base.cancel })
    return (await page.whileOpen(dialog)) !== undefined
  }

  async function closeAccount(): Promise<void> {
    if (cancelState === 1) return void openDialog({ content: t.cancel_applied, confirmText: base.yes })
    // State 1 is handled above, so here any state but 0 does nothing. `busy` is checked before
    // asking, so no dialog opens while a request is running.
    if (cancelState !== 0 || busy.value || !(await confirm(t.cancel_confirm))) return
    const reply = await submit(() => page.post('app.user/account_manage/apply_cancel'))
    // Done before the reply is judged, so that `signedIn` is up to date after a refusal, too.
    checkToken()
    if (!reply) return
    cancelState = 1
    page.toast(t.cancel_sent)
  }

  async function signOut(): Promise<void> {
    if (!(await confirm(t.confirm_quit, t.quit))) return
    leaving.value = true
    // Not bound to the page: the user's data must go even if the page is closed meanwhile.
    const reply = await logOut()
    leaving.value = false
    signedIn.value = false
    // The page counts as signed out whatever the reply was. Without an answer there is no message
    // from the mall to show, so the page's own text is used.
    page.toast(isUnanswered(reply) ? t.signed_out : reply.message)
    renewPages((other) => other === page.self)
    page.after(LEAVE_MS, () => page.switchTab('/pages/index/home/home'))
  }

  return { signedIn, leaving, closeAccount, signOut }
}
