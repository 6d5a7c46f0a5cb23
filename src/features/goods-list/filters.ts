import { reactive, shallowRef } from 'vue'
import type { Id } from '@/records/reply'
import type { FieldOf, RouteName, Sent } from '@/records/routes'
import type { PageScope } from '@/shell/page'
import { atEitherDepth, listOf } from '@/shell/values'

interface FilterOption {
  id: Id
  name?: string
  /** Shown in place of the name. */
  icon?: string
}

/** What some list of goods, sellers or brands is sent. */
type ListField = FieldOf<RouteName>

interface FilterBase {
  /** Fetches what can be chosen. */
  load?: () => Promise<unknown>
  /** The first rows wait for `load`. */
  first?: boolean
}

/** A lowest and a highest amount; an empty one is no bound. Rows follow once the drawer is closed. */
export interface RangeFilter extends FilterBase {
  kind: 'range'
  title: () => string
  bounds: [Bound, Bound]
  decimals: boolean
}

interface Bound {
  /** The name that the mall gives it. */
  field: ListField
  placeholder: () => string
  text: string
}

/** Things of which one or several can be chosen. Rows follow at once. */
export interface ChoiceFilter extends FilterBase {
  kind: 'choice'
  /** The name that the mall gives the chosen ids, which go joined by commas. */
  field: ListField
  chosen: Id[]
  /** Titled groups that share the choice; one without options is not shown. */
  groups: () => { title: string; options: readonly FilterOption[] }[]
  /** A tap on another option replaces the chosen one. */
  single?: boolean
  /** Another tap does not take the choice back; only a reset does. */
  keeps?: boolean
  /** Sent when nothing is chosen; an empty text when left out. */
  none?: number
  /** Further fields that the filter sends. */
  params?: () => Record<string, unknown>
  /** Runs after each tap, before the rows are requested. */
  onChoose?: () => void
}

export type Filter = RangeFilter | ChoiceFilter

export function choiceFilter(
  options: Omit<ChoiceFilter, 'kind' | 'chosen'> & { chosen?: Id[] },
): ChoiceFilter {
  return reactive({ chosen: [], ...options, kind: 'choice' })
}

interface RangeOptions {
  decimals?: boolean
  fields?: [ListField, ListField]
}

/** The price, or whatever else the `fields` and `texts` name. */
export function rangeFilter(
  texts: Record<'price_range' | 'min_price' | 'max_price', string>,
  { decimals = false, fields: [min, max] = ['min_price', 'max_price'] }: RangeOptions = {},
): RangeFilter {
  return reactive({
    kind: 'range',
    title: () => texts.price_range,
    bounds: [
      { field: min, placeholder: () => texts.min_price, text: '' },
      { field: max, placeholder: () => texts.max_price, text: '' },
    ],
    decimals,
  })
}

/** Brands by their pictures. `params` narrow them down to those of the list. */
export function brandFilter(
  page: PageScope,
  texts: { brand: string },
  {
    field = 'brand_ids',
    params = {},
  }: { field?: 'brand_ids' | 'brand'; params?: Sent<'app.brand/brand/brand_list'> } = {},
): ChoiceFilter {
  const brands = shallowRef<FilterOption[]>([])
  return choiceFilter({
    field,
    groups: () => [{ title: texts.brand, options: brands.value }],
    async load() {
      const reply = await page.post('app.brand/brand/brand_list', params)
      if (reply.errcode === 0) brands.value = listOf(atEitherDepth(reply.data))
    },
  })
}

/** The kinds of goods that the mall knows. */
export function kindFilter(page: PageScope, texts: { goods_type: string }, chosen: Id[] = []): ChoiceFilter {
  const kinds = shallowRef<FilterOption[]>([])
  return choiceFilter({
    field: 'goods_type',
    chosen,
    groups: () => [{ title: texts.goods_type, options: kinds.value }],
    async load() {
      const reply = await page.post('app.goods/goods/get_goods_types')
      if (reply.errcode !== 0) return
      kinds.value = Object.entries(reply.data.data ?? {}).map(([id, name]) => ({ id, name }))
    },
  })
}

/** The three kinds that lists of all modules' goods offer. */
export function fixedKindFilter(
  texts: Record<'type' | 'goods' | 'service' | 'virtual', string>,
  chosen?: string,
  kinds: readonly ('goods' | 'service' | 'virtual')[] = ['goods', 'service', 'virtual'],
): ChoiceFilter {
  return choiceFilter({
    field: 'type',
    chosen: kinds.filter((kind) => kind === chosen),
    groups: () => [{ title: texts.type, options: kinds.map((id) => ({ id, name: texts[id] })) }],
  })
}

export function isChosen(filter: ChoiceFilter, id: Id): boolean {
  return filter.chosen.some((one) => String(one) === String(id))
}

export function isEmpty(filter: ChoiceFilter): boolean {
  return filter.groups().every((group) => !group.options.length)
}

export function choose(filter: ChoiceFilter, id: Id): void {
  const others = filter.single ? [] : filter.chosen.filter((one) => String(one) !== String(id))
  filter.chosen = isChosen(filter, id) && !filter.keeps ? others : [...others, id]
  filter.onChoose?.()
}

/** What the mall is sent for the filters. */
export function filterParams(filters: readonly Filter[]): Record<string, unknown> {
  return Object.fromEntries(
    filters.flatMap((filter): [string, unknown][] =>
      filter.kind === 'range'
        ? filter.bounds.map(({ field, text }) => [field, text])
        : [
            [filter.field, filter.chosen.join(',') || (filter.none ?? '')],
            ...Object.entries(filter.params?.() ?? {}),
          ],
    ),
  )
}

/** Takes back every choice; true when an amount was among them. */
export function resetFilters(filters: readonly Filter[]): boolean {
  let amounts = false
  for (const filter of filters) {
    if (filter.kind === 'choice') filter.chosen = []
    else
      for (const bound of filter.bounds) {
        amounts ||= bound.text !== ''
        bound.text = ''
      }
  }
  return amounts
}
