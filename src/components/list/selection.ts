import { computed, shallowRef } from 'vue'

/**
 * Ticks on the rows of a list that stands in groups; a plain list is one group. `rows` are those that can be
 * ticked now: ticks of others do not count.
 */
export function useSelection<T>(rows: () => readonly (readonly T[])[], id: (row: T) => unknown) {
  /** By id; a tick that is set anew is another one. */
  const ticks = shallowRef<ReadonlyMap<unknown, symbol>>(new Map())
  const all = computed(() => rows().flat())
  const has = (row: T): boolean => ticks.value.has(id(row))
  const hasAll = (some: readonly T[]): boolean => some.length > 0 && some.every(has)

  return {
    has,
    /** The mark of a group. */
    hasAll,
    /** In the order of the list. */
    selected: computed(() => all.value.filter(has)),
    /** The ids in the order of ticking. */
    ids: computed(() => {
      const present = new Set(all.value.map(id))
      return [...ticks.value.keys()].filter((one) => present.has(one))
    }),
    allSelected: computed(() => hasAll(all.value)),
    /** Ticks a row, a group or everything, or takes the ticks away where all have one. */
    toggle(some: readonly T[] = all.value): void {
      const next = new Map(ticks.value)
      const off = hasAll(some)
      for (const row of some) {
        if (off) next.delete(id(row))
        else next.set(id(row), Symbol())
      }
      ticks.value = next
    },
    clear: () => void (ticks.value = new Map()),
    /** For a reload: gives what takes the ticks of now away. Those that are set until then stay. */
    expire(): () => void {
      const former = ticks.value
      return () => {
        ticks.value = new Map([...ticks.value].filter(([one, tick]) => former.get(one) !== tick))
      }
    },
  }
}
