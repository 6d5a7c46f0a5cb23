import { computed, reactive, ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { useSubmit } from '@/components/record/submit'
import type { ApiReply } from '@/records/reply'
import type { FieldOf, RouteName, Routes, Sent } from '@/records/routes'
import type { UserInfo } from '@/records/user'
import { usePage } from '@/shell/page'
import { loadUserInfo } from '@/shell/user'
import { checkEmail, checkPhone, isEmpty as hasText } from '@/shell/validators'
import { useTexts } from '@/texts'
import { fitsCaptcha } from './captcha'
import { useCodeRequest } from './code-request'
import { useUserChange } from './user-change'

type FieldKind = 'phone' | 'email' | 'account' | 'invite' | 'password' | 'digits' | 'code' | 'captcha'

export interface AccountField {
  kind: FieldKind
  /** The field's name in the request; the captcha is not sent. */
  name: FieldOf<RouteName> | 'imagecode'
  placeholder?: string
  /** Stands below the field. */
  hint?: string
  autocomplete?: string
  /** Accepts any text, with `optional` an empty one too; the server validates it. */
  check?: 'any' | 'optional'
  /** Gives what is sent of the typed text. */
  read?: (text: string) => string
}

export const phoneField: AccountField = { kind: 'phone', name: 'mobile' }
export const codeField: AccountField = { kind: 'code', name: 'verifycode' }
export const captchaField: AccountField = { kind: 'captcha', name: 'imagecode' }

/** What was typed, by the fields' names; `code` is the dialling code. */
export type FormValues = Record<string, string>

const checks: Partial<Record<FieldKind, (text: string) => boolean>> = {
  email: checkEmail,
  password: (text) => text.length >= 6 && text.length <= 20,
  digits: (text) => text.length >= 6 && text.length <= 20,
  code: hasText,
}

interface FormOptions<R extends RouteName, P> {
  fields: MaybeRefOrGetter<AccountField[]>
  /** Shared with another form of the page. */
  values?: FormValues
  /** What the code is for: forms with a code field name it. */
  purpose?: string
  /** A request for a code to the user's own phone names that number. */
  withOwnMobile?: boolean
  save: R
  /** Sent besides the fields. */
  extra?: () => Sent<R, P>
  /** What a success changes in the user's record. */
  changes?: (sent: FormValues) => Partial<UserInfo>
  /** A message that blocks the submit, such as terms not agreed to. */
  refusal?: () => string | undefined
  /** Leads to sign-in, which shows whether a request without a reply has gone through. */
  signIn?: () => void
  /** Called after a success. The form stays busy: leave the page, or `reopen` the form. */
  done: (reply: ApiReply<Routes[R]>, sent: FormValues) => unknown
}

/** A few fields, one code with its countdown, and one button that saves them. */
export function useAccountForm<R extends RouteName, P extends Sent<R> = Sent<R>>(options: FormOptions<R, P>) {
  const page = usePage()
  const t = useTexts('common.base')
  const values: FormValues = options.values ?? reactive({})
  const drawn = ref('')
  const fields = computed(() => toValue(options.fields))
  const { signIn } = options
  const long = () => fields.value.length > 3
  const { busy, unsure, submit: send, release } = useSubmit({ lost: signIn ? 'tell' : undefined, long })
  const changeUser = useUserChange()
  /** Fields that the user has left or emptied: only these show an error. */
  const left = reactive(new Set<string>())

  const text = (name: string) => values[name] ?? ''

  function isGood({ kind, name, check }: AccountField): boolean {
    if (kind === 'captcha') return fitsCaptcha(text(name), drawn.value)
    if (check === 'optional') return true
    if (check) return text(name) !== ''
    if (kind === 'phone') return checkPhone(text(name), text('code'))
    return (checks[kind] ?? Boolean)(text(name))
  }

  function placeholder({ kind, placeholder }: AccountField): string {
    if (placeholder) return placeholder
    if (kind === 'password' || kind === 'digits') return t.password_format
    const names = { phone: t.phone, email: t.email, account: t.account, invite: t.invite_code }
    return t.please_input + { ...names, code: t.verifycode, captcha: t.imagecode }[kind]
  }

  function problemOf(field: AccountField): string {
    if (field.kind === 'phone') return t.please_input_right_phone
    if (field.kind === 'email') return t.please_input_right_email
    if (field.kind === 'code') return t.please_input + t.verifycode
    return field.kind === 'captcha' ? t.please_input_right_imges_code : placeholder(field)
  }

  const missing = computed(() => fields.value.filter((field) => !isGood(field)))
  const tip = computed(() => {
    const wrong = missing.value.find((field) => left.has(field.name))
    return wrong && problemOf(wrong)
  })

  watch(
    () => ({ ...values }),
    (now, before) => {
      for (const name in before) if (before[name] && !now[name]) left.add(name)
    },
    { flush: 'sync' },
  )

  /** The code goes to what was typed; without such a field to the user's own phone. */
  const target = fields.value.find(({ kind }) => kind === 'phone' || kind === 'email')
  const request = useCodeRequest({
    route: !target
      ? 'app.util/verify_code_auth/sms'
      : target.kind === 'email'
        ? 'app.util/verify_code/email'
        : 'app.util/verify_code/sms',
    async fields() {
      const type = options.purpose
      if (!target) return { type, mobile: options.withOwnMobile ? (await loadUserInfo())?.mobile : undefined }
      return {
        type,
        [target.name]: text(target.name),
        code: target.kind === 'phone' ? text('code') : undefined,
      }
    },
    problem() {
      const wrong = missing.value.find((field) => field === target || field.kind === 'captcha')
      return wrong && problemOf(wrong)
    },
  })

  async function submit(): Promise<void> {
    if (busy.value) return
    const refusal = options.refusal?.()
    if (refusal) return page.toast(refusal)
    for (const field of fields.value) left.add(field.name)
    if (missing.value.length) return
    const sent: FormValues = target?.kind === 'phone' ? { code: text('code') } : {}
    for (const { kind, name, read = String } of fields.value)
      if (kind !== 'captcha') sent[name] = read(text(name))
    const params = { ...options.extra?.(), ...sent, form_id: '' } as Sent<R>
    const changes = options.changes?.(sent)
    const reply = await send(() =>
      changes ? changeUser(options.save, changes, params) : page.post(options.save, params),
    )
    if (reply) void options.done(reply, sent)
  }

  /** For another go on the same page. A code is good only once. */
  function reopen(): void {
    release()
    values.verifycode = ''
    left.clear()
  }

  return {
    fields,
    values,
    drawn,
    busy,
    missing,
    tip,
    request,
    unsure,
    signIn,
    placeholder,
    submit,
    reopen,
    /** The user goes on to the next field. */
    leave: (name: string) => void (text(name) && left.add(name)),
  }
}

export type AccountFormState = ReturnType<typeof useAccountForm>
