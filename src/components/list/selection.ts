import { computed, shallowRef } from 'vue'

/**
 * Ticks on the rows of a list that stands in groups; a plain list is one group. `rows` are those that can be
 * ticked now: ticks of others do not count.
 */
export function useSelection<T>(rows: () => readonly (readonly T[])[], id: (row: T) => unknown) {
  /** Ids, in the order of ticking. */
  const ticks = shallowRef<ReadonlySet<unknown>>(new Set())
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
      return [...ticks.value].filter((one) => present.has(one))
    }),
    allSelected: computed(() => hasAll(all.value)),
    /** Ticks a row, a group or everything, or takes the ticks away where all have one. */
    toggle(some: readonly T[] = all.value): void {
      const next = new Set(ticks.value)
      const off = hasAll(some)
      for (const row of some) {
        if (off) next.delete(id(row))
        else next.add(id(row))
      }
      ticks.value = next
    },
    clear: () => void (ticks.value = new Set()),
  }
}
