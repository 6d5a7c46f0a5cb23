import { computed, ref, shallowRef } from 'vue'
import { useRecord } from '@/components/record/record'
import type { Id } from '@/records/reply'
import type { ReserveData, ReserveSlot } from '@/records/reservations'
import { storedLocation } from '@/shell/location'
import { listOf } from '@/shell/values'

type Store = NonNullable<ReserveData['stores']>[number]

export const slotText = ({ begin, end }: ReserveSlot) => `${begin}-${end}`

/** Store, day, slot and technician of a visit: each narrows what can be chosen for the next. */
export function useVisitChoices(service: () => { id: Id; module: string }) {
  const stores = shallowRef<Store[]>([])
  const store = shallowRef<Store>()
  const date = ref('')
  const time = ref('')
  const serviceManId = ref<Id>()

  const offer = useRecord({
    route: 'app.service_reservation/reservation/reserve_data',
    params() {
      const { lat = '', lng = '' } = storedLocation() ?? {}
      return { ...service(), lat, lng, store_id: store.value?.id ?? 0 }
    },
    pick: (data) => data,
    quiet: true,
  })
  const days = computed(() => listOf(offer.data.value?.days))
  const staff = computed(() => listOf(offer.data.value?.service_man))
  const slot = computed(() =>
    listOf(days.value.find((day) => day.date === date.value)?.time).find(
      (one) => slotText(one) === time.value,
    ),
  )
  const freeStaff = computed(() => {
    const ids = listOf(slot.value?.service_man_id)
    return staff.value.filter(({ id }) => ids.includes(id))
  })

  function chooseTime(day = '', chosen?: ReserveSlot): void {
    date.value = day
    time.value = chosen ? slotText(chosen) : ''
    serviceManId.value = freeStaff.value[0]?.id
  }

  /** Loads the chosen store's days and preselects the first of everything. */
  async function load(): Promise<void> {
    const data = await offer.load({ clear: true })
    if (!data) return
    if (!store.value) {
      stores.value = listOf(data.stores)
      store.value = stores.value[0]
    }
    const [first] = days.value
    chooseTime(first?.date, listOf(first?.time)[0])
  }

  return {
    stores,
    store,
    days,
    date,
    time,
    slot,
    freeStaff,
    serviceManId,
    offer,
    serviceMan: computed(() => freeStaff.value.find(({ id }) => id === serviceManId.value)),
    isBookable: computed(() => days.value.length > 0 && staff.value.length > 0),
    load,
    chooseTime,
    /** Without a store the mall names its stores anew, and the first is chosen. */
    chooseStore(chosen?: Store): Promise<void> {
      store.value = chosen
      if (!chosen) stores.value = []
      return load()
    },
    /** Keeps the choices that are still free. Nothing is chosen in place of the others. */
    refresh: () => offer.load(),
  }
}
