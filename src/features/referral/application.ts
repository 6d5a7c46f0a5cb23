/*
 * Loads, fills in and sends an application to become a promoter. What is on file goes through
 * take, which sets the state, the refusal reason and the form's first values. Saving checks the
 * required fields, then sends the form with the area and point that usePlaceArea keeps apart from
 * it. When that reply is lost, showIfFiled asks whether the application arrived and, if so,
 * switches to the waiting state.
 */
import { reactive, ref } from 'vue'
import { askFor } from '@/components/record/missing'
import { useSubmit } from '@/components/record/submit'
import { useCodeRequest } from '@/features/account/code-request'
import { usePlaceArea } from '@/features/places/place-area'
import type { PromoterApplication } from '@/records/referral'
import { usePage } from '@/shell/page'
import { recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

const UNDER_REVIEW = -1
const REFUSED = -2

/** The application to become a promoter, and where its review stands. */
export function usePromoterApplication() {
  const page = usePage()
  const t = useTexts('pr_account.profile')
  /** Unknown until `load` has ended. */
  const state = ref<'new' | 'waiting' | 'refused'>()
  const reason = ref('')
  const hasBoundMobile = ref(false)
  const form = reactive({
    name: '',
    contact_mobile: '',
    /** The dialling code. */
    code: '',
    verify_code: '',
    address_detail: '',
    invite_code: page.query.invite_code ?? '',
  })
  const place = usePlaceArea(
    reactive({ area: '', province_id: 0, city_id: 0, region_id: 0, lat: 0, lng: 0 }),
    () => form.address_detail,
  )
  const { busy, submit } = useSubmit({
    lost: { recheck: showIfFiled },
    long: () => state.value !== 'waiting',
  })
  const codeRequest = useCodeRequest({
    route: 'app.util/verify_code/sms',
    fields: () => ({ mobile: form.contact_mobile, type: 'promote_apply', code: form.code }),
  })

  function take(application: Partial<PromoterApplication> = {}): void {
    const status = toNumber(application.status)
    // Any status but these two, or none, counts as new.
    state.value = status === UNDER_REVIEW ? 'waiting' : status === REFUSED ? 'refused' : 'new'
    reason.value = application.refuse_reason ?? ''
    hasBoundMobile.value = Boolean(application.user_mobile)
    form.contact_mobile = application.user_mobile ?? ''
    // Only an application under review fills the form with what was sent, its mobile replacing the
    // bound one set above. After a refusal just the reason and the bound mobile are taken.
    if (status !== UNDER_REVIEW) return
    form.name = application.name ?? ''
    form.contact_mobile = application.mobile ?? ''
    form.invite_code = application.invite_code ?? ''
    form.address_detail = application.address_detail ?? ''
    place.form.area = application.area ?? ''
  }

  /** After a failure the form is offered empty: the mall refuses a second application by itself. */
  async function load(): Promise<void> {
    const reply = await page.post('app.pr_user/user/get_apply_info')
    if (reply.errcode !== 0) page.toast(reply.message)
    take(reply.errcode === 0 ? recordOf(reply.data.data) : undefined)
  }

  /** After a lost reply. An application that did not arrive leaves the form as it was typed. */
  async function showIfFiled(): Promise<boolean> {
    const reply = await page.post('app.pr_user/user/get_apply_info')
    const application = reply.errcode === 0 ? recordOf(reply.data.data) : undefined
    // Taking anything else would put the bound mobile, or nothing, over the number typed in.
    if (toNumber(application?.status) === UNDER_REVIEW) take(application)
    // True means that the mall answered, not that an application was found.
    return reply.errcode === 0
  }

  async function save(): Promise<void> {
    const { area, province_id: provinceId, city_id: cityId, region_id: regionId } = place.form
    const required: [value: string, field: string, message: string][] = [
      [form.name, 'name', t.name_placeholder],
      [form.contact_mobile, 'mobile', t.contact_mobile_placeholder],
      [form.verify_code, 'verifycode', t.verify_code_placeholder],
      [area, 'area', t.area_placeholder],
      [form.address_detail, 'address', t.detail_address_placeholder],
    ]
    // The first empty value in the order above is the one asked for: with a name but neither
    // mobile nor area, it is the mobile.
    const missing = required.find(([value]) => !value)
    if (missing) return askFor(page, missing[1], missing[2])
    // The point is worked out when sending: it is 0, 0 once the address or area no longer fits the
    // place picked on the map.
    const reply = await submit(() =>
      page.post('app.pr_user/user/apply', { ...form, area, ...place.point(), provinceId, cityId, regionId }),
    )
    if (reply) page.toast(reply.message, () => page.back())
  }

  return { state, reason, hasBoundMobile, form, place, codeRequest, busy, load, save }
}
