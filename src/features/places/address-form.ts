import { computed, reactive, watch } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { type ConsigneeRecord, streetAddress } from '@/records/addresses'
import type { Flag, Id } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { onBackPress } from '@/runtime/page'
import type { Params } from '@/shell/http'
import { usePage } from '@/shell/page'
import { isOn, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { usePlaceArea } from './place-area'

const valuesOf = (record: Partial<ConsigneeRecord> = {}) => ({
  consignee: record.consignee ?? '',
  mobile: String(record.mobile ?? ''),
  code: String(record.code || ''),
  province_id: toNumber(record.province_id),
  city_id: toNumber(record.city_id),
  region_id: toNumber(record.region_id),
  area: record.area ?? '',
  address: record.address ?? '',
  lng: toNumber(record.lng),
  lat: toNumber(record.lat),
  is_default: isOn(record.is_default),
  sex: toNumber(record.sex),
  type: toNumber(record.type),
  location_address: record.location_address ?? '',
  doorplate: record.doorplate ?? '',
})

export type AddressValues = ReturnType<typeof valuesOf>

/**
 * What the shop's form, which has one field from street to door, sends to keep a takeout address whole. Once that
 * text or the area is changed, the text alone says where it is.
 */
export function takeoutFields(values: AddressValues, stored?: ConsigneeRecord): Params {
  const { sex, type, location_address, doorplate } = values
  if (!stored || !(sex || type || location_address || doorplate)) return {}
  return values.address === streetAddress(stored) && values.area === stored.area
    ? { sex, type, location_address, doorplate, address: stored.address }
    : { sex, type, location_address: '', doorplate: '' }
}

interface AddressFormOptions {
  /** Says what is missing. */
  problem: (values: AddressValues) => string | undefined
  /** The text of the delete dialog. */
  removeTip: () => string
  /** What the form shows of a stored address, where that differs from its fields. */
  shown?: (stored: ConsigneeRecord) => Partial<AddressValues>
  /** Sent besides the fields that every address has, or in their place. */
  more?: (values: AddressValues, stored?: ConsigneeRecord) => Params
  /** Called after saving: gives how many pages to go back, 1 when left out. */
  saved?: (address?: { id: Id; disabled: Flag }) => number
}

/** A new address or, with `type=edit` and `id` in the page's query, one that is there. */
export function useAddressForm(options: AddressFormOptions) {
  const page = usePage()
  const t = useTexts('common.base')
  const own = useTexts('account.consignee_detail')
  const editing = page.query.type === 'edit'
  const id = editing ? page.query.id : 0

  const values: AddressValues = reactive(valuesOf())
  const place = usePlaceArea(values)
  const record = useRecord({
    route: 'app.user/consignee/consignee_data',
    params: () => ({ consignee_id: id }),
    pick: ({ data }) => recordOf(data),
  })
  /** A stored address shows no form before it is loaded: an empty one would overwrite it. */
  const ready = computed(() => !editing || record.data.value !== undefined)
  const saving = useSubmit()
  const removing = useSubmit()
  const busy = computed(() => saving.busy.value || removing.busy.value)
  let finished = false

  // The dialling code is set by its field, not only by people.
  const words = () => JSON.stringify({ ...values, code: '' })
  let kept = words()

  // Synchronous, so that the phone field finds the loaded dialling code before it sets its default.
  watch(
    record.data,
    (address) => {
      Object.assign(values, valuesOf(address), address && options.shown?.(address))
      kept = words()
    },
    { flush: 'sync' },
  )

  function finish(message: string, steps: number): void {
    finished = true
    page.toast(message, () => page.back(steps))
  }

  async function save(): Promise<void> {
    const problem = options.problem(values)
    if (problem) return page.toast(problem)
    if (busy.value) return
    const params = {
      consignee_id: id,
      consignee: values.consignee,
      mobile: values.mobile,
      code: values.code,
      country_id: 1,
      province_id: values.province_id,
      cityid: values.city_id,
      region_id: values.region_id,
      address: values.address,
      lng: values.lng,
      lat: values.lat,
      is_default: values.is_default ? 1 : 0,
      ...options.more?.(values, record.data.value),
    }
    const reply = await saving.submit(() => page.post('app.user/consignee/consignee_save', params))
    if (reply) finish(reply.message, options.saved?.(recordOf(reply.data.jump_info)) ?? 1)
  }

  const ask = async (content: string) =>
    (await openDialog({ content, confirmText: t.yes, cancelText: t.cancel })) !== undefined

  async function remove(): Promise<void> {
    if (busy.value || !(await ask(options.removeTip())) || busy.value) return
    const reply = await removing.submit(() => page.post('app.user/consignee/consignee_del', { id }))
    if (reply) finish(reply.message, 1)
  }

  void page.setAuthPanel().then(() => {
    if (editing) void record.load()
  })

  onBackPress(() => {
    if (finished || words() === kept) return false
    // While a request runs the page stays; its reply decides.
    if (!busy.value) void ask(own.leave_tip).then((sure) => sure && page.back())
    return true
  })

  return { editing, values, place, record, ready, saving: saving.busy, removing: removing.busy, save, remove }
}
