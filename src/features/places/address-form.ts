import { computed, reactive, watch } from 'vue'
import { askFor, type Problem } from '@/components/record/missing'
import { useRecord } from '@/components/record/record'
import { countAsTyped, useSubmit } from '@/components/record/submit'
import { contactNumber } from '@/components/typed-text'
import type { ConsigneeRecord } from '@/records/addresses'
import type { Flag, Id } from '@/records/reply'
import type { Sent } from '@/records/routes'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { idOf, isOn, listOf, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { areaIds, usePlaceArea } from './place-area'

const valuesOf = (record: Partial<ConsigneeRecord> = {}) => ({
  consignee: record.consignee ?? '',
  mobile: record.mobile ?? '',
  code: record.code ?? '',
  province_id: idOf(record.province_id),
  city_id: idOf(record.city_id),
  region_id: idOf(record.region_id),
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

const SAVE = 'app.user/consignee/consignee_save'
type AddressFields = Sent<typeof SAVE>

export type AddressValues = ReturnType<typeof valuesOf>

/**
 * What the shop's form, which has one field from street to door, sends to keep a takeout address whole. Once that
 * text or the area is changed, the text alone says where it is.
 */
export function takeoutFields(
  values: AddressValues,
  isRenamed: boolean,
  stored?: ConsigneeRecord,
): AddressFields {
  const { sex, type, location_address, doorplate } = values
  if (!stored || !(sex || type || location_address || doorplate)) return {}
  return isRenamed
    ? { sex, type, location_address: '', doorplate: '' }
    : { sex, type, location_address, doorplate, address: stored.address }
}

interface AddressFormOptions<P> {
  /** Says what is missing. */
  problem: (values: AddressValues) => Problem | undefined
  /** The text of the delete dialog. */
  removeTip: () => string
  /** What the form shows of a stored address, where that differs from its fields. */
  shown?: (stored: ConsigneeRecord) => Partial<AddressValues>
  /** Sent besides the fields that every address has, or in their place. */
  more?: (values: AddressValues, isRenamed: boolean, stored?: ConsigneeRecord) => Sent<typeof SAVE, P>
  /** Called after saving: gives how many pages to go back, 1 when left out. */
  saved?: (address?: { id: Id; disabled: Flag }) => number
}

/** A new address or, with `type=edit` and `id` in the page's query, one that is there. */
export function useAddressForm<P extends AddressFields = AddressFields>(options: AddressFormOptions<P>) {
  const page = usePage()
  const t = useTexts('common.base')
  const editing = page.query.type === 'edit'
  let id: Id = editing ? (page.query.id ?? 0) : 0

  const values: AddressValues = reactive(valuesOf())
  const place = usePlaceArea(values, () => values.address)
  const record = useRecord({
    route: 'app.user/consignee/consignee_data',
    params: () => ({ consignee_id: id }),
    pick: ({ data }) => recordOf(data),
  })
  /** A stored address shows no form before it is loaded: an empty one would overwrite it. */
  const ready = computed(() => !editing || record.data.value !== undefined)
  let sent: AddressFields = {}
  let loaded: AddressValues = { ...values }
  const saving = useSubmit({ long: true, lost: editing ? undefined : { find: findSent, changes: true } })
  const removing = useSubmit()
  const busy = computed(() => saving.busy.value || removing.busy.value)

  const shown = (stored?: ConsigneeRecord): AddressValues => ({
    ...valuesOf(stored),
    ...(stored && options.shown?.(stored)),
  })

  // Synchronous, so that the phone field finds the loaded dialling code before it sets its default.
  watch(
    record.data,
    (address) => {
      Object.assign(values, shown(address))
      loaded = { ...values, address: values.address.trim() }
      // The door has a field of its own: the point does not depend on it.
      place.load(shown(address && { ...address, doorplate: '' }).address)
    },
    { flush: 'sync' },
  )
  countAsTyped(values)

  /** Looks for a new address whose reply was lost. From then on saving changes it. */
  async function findSent(): Promise<boolean | undefined> {
    const reply = await page.post('app.user/consignee/consignee_list')
    if (reply.errcode !== 0) return undefined
    const fields = ['consignee', 'mobile', 'address', 'doorplate'] as const
    const plain = (text: unknown) => String(text ?? '').replace(/\s/g, '')
    const found = listOf(reply.data.data as ConsigneeRecord[]).find((address) =>
      fields.every((name) => plain(address[name]) === plain(sent[name])),
    )
    id = found?.id ?? 0
    return Boolean(found)
  }

  async function save(): Promise<void> {
    const problem = options.problem(values)
    if (problem) return askFor(page, ...problem)
    if (busy.value || place.finding.value || !(await place.settle())) return
    const isRenamed = areaIds(values) !== areaIds(loaded) || values.address.trim() !== loaded.address
    const params: AddressFields = {
      consignee: values.consignee,
      mobile: contactNumber(values.mobile),
      code: values.code,
      country_id: 1,
      province_id: values.province_id,
      cityid: values.city_id,
      region_id: values.region_id,
      address: values.address,
      ...place.point(),
      is_default: values.is_default ? 1 : 0,
      ...options.more?.(values, isRenamed, record.data.value),
    }
    const reply = await saving.submit(() => {
      sent = { consignee_id: id, ...params }
      return page.post(SAVE, sent)
    })
    if (!reply) return
    const steps = options.saved?.(recordOf(reply.data.jump_info)) ?? 1
    page.toast(reply.message, () => page.back(steps))
  }

  const ask = async (content: string) =>
    (await openDialog({ content, confirmText: t.yes, cancelText: t.cancel })) !== undefined

  async function remove(): Promise<void> {
    if (busy.value || !(await ask(options.removeTip())) || busy.value) return
    const reply = await removing.submit(() => page.post('app.user/consignee/consignee_del', { id }))
    if (!reply) return
    page.typed = false
    page.toast(reply.message, () => page.back())
  }

  void page.setAuthPanel().then(() => {
    if (editing) void record.load()
  })

  return { editing, values, place, record, ready, saving: saving.busy, removing: removing.busy, save, remove }
}
