/*
 * Pages through posts of one route with the filter that the caller gives, and hands the page title
 * to the caller when a reply carries one.
 */
import { usePagedList } from '@/components/list/paged-list'
import type { Sent } from '@/records/routes'

const route = 'app.publish_index/publish_index/index'

/** Published posts, of a category or of one publisher. */
export function usePostList(params: Sent<typeof route>, onTitle?: (title: string) => void) {
  return usePagedList({
    route,
    params: () => params,
    rows: ({ data }) => data?.data,
    paging: ({ data }) => data,
    id: (post) => post.id,
    onData: (data) => data.page_title && onTitle?.(data.page_title),
  })
}
