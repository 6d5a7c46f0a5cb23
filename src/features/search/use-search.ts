import { ref, shallowRef } from 'vue'
import { onPullDown, onShow } from '@/runtime/page'
import { openPages } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { atEitherDepth, listOf, readData } from '@/shell/values'
import type { SearchConfig } from './config'
import { useSearchHistory } from './search-history'

const SELLER_GOODS = '/pages-other/pages/seller/seller_goods/seller_goods_list'

export function useSearch(config: SearchConfig) {
  const page = usePage()
  const history = useSearchHistory('OldKeys')
  const keyword = ref('')
  /** Something is being typed: history and hot words would be in the way. */
  const typing = ref(false)
  const suggestions = shallowRef<string[]>([])
  /** The text that the suggestions belong to. */
  const suggestedFor = ref('')
  const hotWords = shallowRef<string[]>([])
  const requests = latestOnly()

  async function loadHotWords(): Promise<void> {
    const reply = await page.postOnce('app.system/system/get_hot_words', {}, true)
    if (reply.errcode === 0) hotWords.value = wordsIn(atEitherDepth(reply.data))
  }

  onShow(async () => {
    await page.setBasePanel()
    history.read()
    await loadHotWords()
  })
  onPullDown(() => loadHotWords())

  async function type(text: string): Promise<void> {
    const isLatest = requests.begin()
    keyword.value = text
    typing.value = text !== ''
    if (!text.trim()) return void (suggestions.value = [])
    const reply = await page.post('app.system/system/get_goods_near_keywords', { keyword: text.trim() })
    if (!isLatest()) return
    suggestedFor.value = text.trim()
    suggestions.value = reply.errcode === 0 ? listOf(reply.data.list).map(String) : []
  }

  /** Marks of a suggestion are no words to search for. Does nothing without words. */
  function search(text = keyword.value): void {
    const words = text.replace(/<[^>]*>|查找|"/g, '').trim()
    if (!words) return
    keyword.value = words
    history.add(words)
    const { seller_id } = page.query
    const list = seller_id ? SELLER_GOODS : config.results(openPages().at(-2)?.path)
    const url = buildUrl(list, { page: 1, keywords: words, seller_id })
    if (config.replace) page.redirectTo(url)
    else page.navigateTo(url)
  }

  return { keyword, typing, suggestions, suggestedFor, hotWords, history, type, search, back: page.back }
}

/** The words of a list or of its JSON text; none when that cannot be read. */
function wordsIn(words: string | string[]): string[] {
  if (typeof words !== 'string') return listOf(words).map(String)
  try {
    return listOf(readData(JSON.parse(words)) as string[]).map(String)
  } catch {
    return []
  }
}
