import { shallowRef } from 'vue'
import { storeAddress } from '@/features/places/stores'
import type { SellerStore } from '@/records/stores'
import { loadAreas, storedAreas } from '@/shell/areas'
import { usePage } from '@/shell/page'

/** Gives stores their whole address. After a first start the region names may come later than the stores. */
export function useStoreAddress() {
  const areas = shallowRef(storedAreas())
  if (!areas.value) {
    void usePage()
      .whileOpen(loadAreas())
      .then(() => (areas.value = storedAreas()))
  }
  return (store: SellerStore) => storeAddress(store, areas.value)
}
