/*
 * Gathers the entries, pictures, area and trades of an application and posts them as one request.
 * Saving asks for confirmation first, then looks for the first missing entry, and only then
 * submits. The checks and the request both read the live state, so what is sent is what the form
 * holds at that moment.
 */
import { reactive, shallowRef } from 'vue'
import { askFor } from '@/components/record/missing'
import { useSubmit } from '@/components/record/submit'
import type { AreaChoice } from '@/components/service/areas'
import { idNumber } from '@/components/typed-text'
import { useCodeRequest } from '@/features/account/code-request'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { idOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { useTrades } from './trades'

/** The application to become a seller. */
export function useApplication() {
  const page = usePage()
  const t = useTexts('seller.seller_application')
  const common = useTexts('common.base')
  const form = reactive({
    contact_name: '',
    contact_mobile: '',
    /** The dialling code. */
    code: '',
    legal_idcard_number: '',
    username: '',
    password: '',
    confirm_password: '',
    contact_email: '',
    name: '',
    verify_code: '',
    invite_code: '',
  })
  const pictures = reactive({
    logo: [] as string[],
    gallery: [] as string[],
    company_license: [] as string[],
  })
  const area = shallowRef<AreaChoice>()
  const trades = useTrades()
  const { busy, submit } = useSubmit({ lost: 'tell', long: true })
  // The fields are a function, so a code is requested for the mobile number and dialling code as
  // they stand at that time.
  const codeRequest = useCodeRequest({
    route: 'app.util/verify_code/sms',
    fields: () => ({ mobile: form.contact_mobile, type: 'seller_apply', code: form.code }),
  })

  function firstProblem() {
    // The order decides which problem is reported, since the first row with a falsy middle value
    // wins; an empty list counts through its length of 0. With the passwords "abc" and "abd" both
    // rows for filled fields pass, and the comparison then reports `error_password`. The contact
    // name, email, invite code and dialling code have no row, so they may stay empty, and an area
    // needs a city but no region.
    const checks: [field: string, filled: unknown, message: string][] = [
      ['name', form.name, t.name_placeholder],
      ['username', form.username, t.username_placeholder],
      ['password', form.password, t.password_placeholder],
      ['confirm_password', form.confirm_password, t.confirm_password_placeholder],
      ['confirm_password', form.password === form.confirm_password, t.error_password],
      ['contact_mobile', form.contact_mobile, t.contact_mobile_placeholder],
      ['area', area.value?.city, t.area_placeholder],
      ['category', trades.pairs.value.length, t.add_cate_placeholder],
      ['verify_code', form.verify_code, t.verify_code_placeholder],
      ['legal_idcard_number', form.legal_idcard_number, t.legal_idcard_number_placeholder],
      ['logo', pictures.logo.length, t.upload_logo_placeholder],
      ['gallery', pictures.gallery.length, t.upload_gallery_placeholder],
      ['company_license', pictures.company_license.length, t.upload_company_license_placeholder],
    ]
    return checks.find(([, filled]) => !filled)
  }

  // The keys after the spread replace those of the form, so the identity number goes out as
  // `idNumber` returns it. Trades and pictures are lists and travel as JSON text, the trades
  // reduced to pairs of ids. The region may be missing, hence the optional chaining.
  const fields = () => ({
    ...form,
    legal_idcard_number: idNumber(form.legal_idcard_number),
    country_id: 1,
    province_id: idOf(area.value?.province.id),
    cityId: idOf(area.value?.city?.id),
    region_id: idOf(area.value?.region?.id),
    category: JSON.stringify(
      trades.pairs.value.map(({ channel, category }) => ({
        channel_id: channel.id,
        category_id: category.id,
      })),
    ),
    logo: JSON.stringify(pictures.logo),
    gallery: JSON.stringify(pictures.gallery),
    company_license: JSON.stringify(pictures.company_license),
  })

  async function save(): Promise<void> {
    const answer = await page.whileOpen(
      openDialog({ content: t.confirm_to_be_seller, confirmText: common.yes, cancelText: common.cancel }),
    )
    // Undefined means that the dialog was not confirmed; nothing is checked or sent then.
    if (answer === undefined) return
    const problem = firstProblem()
    if (problem) {
      // The skipped middle item is the tested value, which the prompt has no use for.
      const [field, , message] = problem
      return askFor(page, field, message)
    }
    // Without a reply the page stays open and the entries are kept.
    const reply = await submit(() => page.post('app.seller/seller/tobe_supplier', fields()))
    if (reply) page.toast(reply.message, () => page.back())
  }

  return { form, pictures, area, trades, codeRequest, busy, save }
}
