import { computed } from 'vue'
import { useAnswered } from '@/components/record/answered'
import { useRecord } from '@/components/record/record'
import { listOf } from '@/shell/values'

/** The banners and topic blocks of a module, cached for 30 minutes. A page can do without either. */
export function usePromotions(type: string) {
  const options = { params: () => ({ type }), cacheMinutes: 30, quiet: true }
  const banners = useRecord({
    ...options,
    route: 'app.index/index/banner_list',
    // The shopper has the app already.
    pick: (data) => listOf(data.banner_list).filter((one) => one.route_config?.route !== 'app_download'),
  })
  const topics = useRecord({
    ...options,
    route: 'app.index/index/zt_list',
    pick: (data) => listOf(data.zt_template_list),
  })
  const answered = useAnswered(topics)

  return {
    /** Both are `undefined` until the first reply. */
    banners: computed(() => banners.data.value ?? (banners.failure.value && [])),
    topics: computed(() => topics.data.value ?? (answered.value ? [] : undefined)),
    load: () => Promise.all([banners.load(), topics.load()]),
  }
}
