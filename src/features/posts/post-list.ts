import { usePagedList } from '@/components/list/paged-list'
import type { Params } from '@/shell/http'

/** Published posts, of a category or of one publisher. */
export function usePostList(params: Params, onTitle?: (title: string) => void) {
  return usePagedList({
    route: 'app.publish_index/publish_index/index',
    params: () => params,
    rows: ({ data }) => data?.data,
    paging: ({ data }) => data,
    id: (post) => post.id,
    onData: (data) => data.page_title && onTitle?.(data.page_title),
  })
}
