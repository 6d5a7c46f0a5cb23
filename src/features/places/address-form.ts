import { reactive, ref } from 'vue'
import type { ConsigneeRecord } from '@/records/addresses'
import type { ApiReply, Flag, Id } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { onBackPress } from '@/runtime/page'
import type { Params } from '@/shell/http'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'
import { usePlaceArea } from './place-area'

const valuesOf = (record: Partial<ConsigneeRecord> = {}) => ({
  consignee: record.consignee ?? '',
  mobile: record.mobile ?? '',
  code: record.code ?? '',
  province_id: Number(record.province_id ?? 0),
  city_id: Number(record.city_id ?? 0),
  region_id: Number(record.region_id ?? 0),
  area: record.area ?? '',
  address: record.address ?? '',
  lng: Number(record.lng ?? 0),
  lat: Number(record.lat ?? 0),
  is_default: Number(record.is_default ?? 0) === 1,
  sex: Number(record.sex ?? 0),
  type: Number(record.type ?? 0),
  location_address: record.location_address ?? '',
  doorplate: record.doorplate ?? '',
})

export type AddressValues = ReturnType<typeof valuesOf>

interface AddressFormOptions {
  /** Says what is missing. */
  problem: (values: AddressValues) => string | undefined
  /** Asks whether the address shall go. */
  removeTip: () => string
  /** What the mall is told besides the fields that every address has. */
  more?: (values: AddressValues) => Params
  /** The mall has the address: gives how many pages to go back, 1 when left out. */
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
  const status = ref<'loading' | 'failed' | 'ready'>(editing ? 'loading' : 'ready')
  const message = ref('')
  const busy = ref<'' | 'save' | 'remove' | 'done'>('')

  // The dialling code is set by its field, not only by people.
  const words = () => JSON.stringify({ ...values, code: '' })
  let kept = words()

  async function load(): Promise<void> {
    status.value = 'loading'
    const reply = await page.post('app.user/consignee/consignee_data', { consignee_id: id })
    const record = reply.errcode === 0 ? reply.data.data : undefined
    message.value = reply.message
    status.value = record ? 'ready' : 'failed'
    Object.assign(values, valuesOf(record))
    kept = words()
  }

  function settle(reply: ApiReply, pages: () => number): void {
    busy.value = reply.errcode === 0 ? 'done' : ''
    const steps = reply.errcode === 0 ? pages() : 0
    page.toast(reply.message, steps ? () => page.back(steps) : undefined)
  }

  async function save(): Promise<void> {
    const problem = options.problem(values)
    if (problem) return page.toast(problem)
    if (busy.value) return
    busy.value = 'save'
    const reply = await page.post('app.user/consignee/consignee_save', {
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
      ...options.more?.(values),
    })
    settle(reply, () => options.saved?.(reply.data.jump_info) ?? 1)
  }

  const ask = async (content: string) =>
    (await openDialog({ content, confirmText: t.yes, cancelText: t.cancel })) !== undefined

  async function remove(): Promise<void> {
    if (busy.value || !(await ask(options.removeTip())) || busy.value) return
    busy.value = 'remove'
    settle(await page.post('app.user/consignee/consignee_del', { id }), () => 1)
  }

  void page.setAuthPanel().then(() => {
    if (editing) void load()
  })

  onBackPress(() => {
    if (busy.value === 'done' || words() === kept) return false
    // While the mall is saving, its answer decides.
    if (!busy.value) void ask(own.leave_tip).then((sure) => sure && page.back())
    return true
  })

  return reactive({ editing, values, place, status, message, busy, load, save, remove })
}
