import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { useRecord } from '@/components/record/record'
import { countAsTyped, useSubmit } from '@/components/record/submit'
import { phone } from '@/phone'
import type { OwnPost, PostDraft, PublishCategory, PublishField, PublishPlace } from '@/records/publish'
import { onBackPress, onShow } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import { askBeforeUnload } from '@/runtime/unload'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { asReceived, isOn, listOf, readData, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { POST_DETAIL } from '../links'

/** Where the place search leaves its result. */
const PLACE_KEY = 'publish-template-area'

function draftOf(post: Partial<PostDraft> = {}): PostDraft {
  return {
    publishCity: recordOf(post.publishCity) ?? { area: '' },
    title: post.title ?? '',
    image: post.image ?? '',
    description: post.description ?? '',
    gallery: listOf(post.gallery),
    tags: post.tags ?? '',
    is_sign_up: isOn(post.is_sign_up) ? 1 : 0,
    defined_template: listOf(post.defined_template),
    sign_up_template: listOf(post.sign_up_template),
  }
}

const plain = (text = '') => text.replace(/\s/g, '')

/** The category's fields, to be filled in: a copy that still knows how they came. */
const templateOf = ({ template }: PublishCategory) =>
  listOf(readData(asReceived(template)) as PublishField[] | undefined)

export type PostForm = ReturnType<typeof usePostForm>

/** A new post, or with the query's `id` one to edit: first its category, then its fields. */
export function usePostForm() {
  const page = usePage()
  const t = useTexts('publish_account.publish')
  let id = toNumber(page.query.id) ? page.query.id : undefined
  const editing = Boolean(id)
  const step = ref<'category' | 'fields'>('category')
  const draft = reactive(draftOf())
  const chosen = shallowRef<PublishCategory>()
  /** Each category that was chosen keeps what was entered in its fields. */
  const templates = reactive(new Map<string, PublishField[]>())
  const fields = computed(() => templates.get(String(chosen.value?.id)) ?? [])
  const { busy, submit } = useSubmit({
    lost: { recheck: findSentPost },
    long: () => step.value === 'category',
  })

  const categories = useRecord({
    route: 'app.publish_cate/publish_cate/index',
    pick: ({ data }) => data && listOf(data),
  })
  const saved = useRecord({
    route: 'app.publish/publish/data',
    params: () => ({ id }),
    pick: (reply) => (recordOf(reply.data) ? reply : undefined),
  })

  function choose(category: PublishCategory): void {
    chosen.value = category
    if (!templates.has(String(category.id))) templates.set(String(category.id), templateOf(category))
  }

  function next(): void {
    if (chosen.value) step.value = 'fields'
    else page.toast(t.selected_cate_null)
  }

  function choosePlace(index: number): void {
    const query = { from: 'publish', templateIndex: index }
    page.navigateTo(buildUrl('/pages-other/pages/system/location/search_location', query))
  }

  /** The newest own posts, those that wait for their review too. One of the two lists may be missing. */
  async function ownPosts(): Promise<{ posts: OwnPost[]; isWhole: boolean }> {
    const replies = await Promise.all(
      [0, 1].map((nav_type) => page.post('app.publish/publish/publish_list', { nav_type, page: 1 })),
    )
    return {
      posts: replies.flatMap((reply) => (reply.errcode === 0 ? listOf(reply.data.data?.data) : [])),
      isWhole: replies.every(({ errcode }) => errcode === 0),
    }
  }

  let sent = { title: '', image: '' }
  /** What there was before a post without a main picture was sent: it may have the words of an older one. */
  let former = { posts: [] as OwnPost[], isWhole: false }

  function isSent(post: OwnPost): boolean {
    // It was uploaded for this post alone.
    if (sent.image) return post.image === sent.image
    const isNew = former.isWhole && former.posts.every(({ id }) => String(id) !== String(post.id))
    return isNew && plain(post.title) === plain(sent.title)
  }

  /** Looks for a new post whose reply was lost. From then on saving changes that post instead of adding another. */
  async function findSentPost(): Promise<boolean> {
    if (id) return true
    const { posts, isWhole } = await ownPosts()
    const found = posts.find(isSent)
    if (found) id = String(found.id)
    return Boolean(found) || isWhole
  }

  async function save(): Promise<void> {
    const category = chosen.value!
    const isSub = toNumber(category.pid) !== 0
    const reply = await submit(async () => {
      sent = { ...draft }
      if (!id && !sent.image) former = await ownPosts()
      return page.post('app.publish/publish/publish_save', {
        id: id ?? 0,
        category_id: isSub ? category.pid : category.id,
        sub_category_id: isSub ? category.id : 0,
        publish_city_id: draft.publishCity.city?.id ?? 0,
        title: draft.title,
        image: draft.image,
        description: draft.description,
        gallery: JSON.stringify(draft.gallery),
        tags: draft.tags,
        template: JSON.stringify(asReceived(fields.value)),
        defined_template: JSON.stringify(asReceived(draft.defined_template)),
        is_sign_up: draft.is_sign_up,
        sign_up_template: draft.is_sign_up ? JSON.stringify(asReceived(draft.sign_up_template)) : undefined,
      })
    })
    if (!reply) return
    if (reply.data.id) id = String(reply.data.id)
    page.toast(reply.message, () =>
      page.redirectTo(
        id ? buildUrl(POST_DETAIL, { id }) : '/publish/pages/publish_account/my_publish/my_publish',
      ),
    )
  }

  watch(saved.data, (reply) => {
    Object.assign(draft, draftOf(reply?.data))
    const category = recordOf(reply?.classify)
    if (category) choose(category)
    next()
  })
  watch(step, () => {
    page.scrollTo(0)
    // The publish button takes the place of "Next".
    screenChanged()
  })
  // A category alone is no entry yet.
  const filled = () => [...templates.values()].flat().flatMap(({ value }) => value || [])
  countAsTyped(() => JSON.stringify([draft, filled()]))

  onShow(() => {
    const place = phone.storage.record<PublishPlace>(PLACE_KEY, 'area', 'index')
    phone.storage.remove(PLACE_KEY)
    const field = fields.value[toNumber(place?.index, -1)]
    if (field?.type === 'location') field.value = place
  })
  // A back press only returns to the category, but a reload loses both steps.
  askBeforeUnload(() => page.typed)
  onBackPress(() => {
    if (step.value === 'category') return false
    step.value = 'category'
    return true
  })

  void page.setAuthPanel().then(() => Promise.all([categories.load(), editing && saved.load()]))

  return { editing, saved, categories, step, draft, chosen, fields, busy, choose, next, choosePlace, save }
}
