import { shallowRef } from 'vue'
import type { Category, EitherDepth } from '@/records/goods'
import type { FieldOf, RouteName, Sent } from '@/records/routes'
import type { PageScope } from '@/shell/page'
import { atEitherDepth, idOf, listOf, recordOf } from '@/shell/values'
import { choiceFilter, isChosen, type ChoiceFilter } from './filters'

export interface SubCategoryConfig {
  /**
   * What the drawer offers. `own`: only the sub-category that the page was opened with · `siblings`: all of that
   * one's parent · `all`: every sub-category, with none chosen at first.
   */
  offers: 'own' | 'siblings' | 'all'
  /** The route that lists the sub-categories. */
  route: RouteName
  /** The field of the list request that holds the chosen id. */
  field: FieldOf<RouteName>
  /** The key of the page's query that holds the id; `field` when left out. */
  queryKey?: string
  /** The field in which `route` takes that id; `queryKey` when left out. */
  idField?: FieldOf<RouteName>
  /** The field of the list request that holds the parent's id. */
  parentField?: FieldOf<RouteName>
  /** The first rows wait for the reply of `route`. */
  first?: boolean
}

type Reply = Category | Category[] | { sub_cate?: Category[]; cate?: Category }

export interface SubCategoryFilter extends ChoiceFilter {
  /** For the page's title: the chosen sub-category, or else its parent. Nothing without one in the query. */
  name: () => string | undefined
}

/** One sub-category at a time; a second tap takes the choice back. */
export function subCategoryFilter(
  page: PageScope,
  title: () => string,
  config: SubCategoryConfig,
): SubCategoryFilter {
  const { offers, route, field, queryKey = field, idField = queryKey, parentField, first } = config
  const id = offers === 'all' ? 0 : idOf(page.query[queryKey])
  const givenName = offers === 'own' && id && page.query.sub_cate_name
  const options = shallowRef<Category[]>(givenName ? [{ id, name: givenName }] : [])
  const parent = shallowRef<Category>()

  async function load(): Promise<void> {
    if (offers === 'own' && (!id || options.value.length)) return
    const reply = await page.post(route, offers === 'all' ? {} : ({ [idField]: id } as Sent<RouteName>))
    if (reply.errcode !== 0) return
    const found = recordOf(atEitherDepth(reply.data as EitherDepth<Reply>)) ?? []
    if (Array.isArray(found)) options.value = found
    else if ('name' in found) options.value = [{ id, name: found.name }]
    else {
      options.value = id ? listOf(found.sub_cate) : []
      parent.value = recordOf(found.cate)
    }
  }

  const filter = choiceFilter({
    field,
    first,
    single: true,
    // Lists of siblings send 0 only until a reset, and an empty text for "the whole parent".
    chosen: id || offers === 'siblings' ? [id] : [],
    none: offers === 'siblings' ? undefined : 0,
    groups: () => [{ title: title(), options: options.value }],
    params: () => (parentField ? { [parentField]: parent.value?.id } : {}),
    load,
  })
  const chosen = () => options.value.find((option) => isChosen(filter, option.id))
  return Object.assign(filter, { name: () => (id ? ((chosen() ?? parent.value)?.name ?? '') : undefined) })
}
