import { computed, reactive, ref, watch } from 'vue'
import { askFor, type Problem } from '@/components/record/missing'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { type AuditedApplication, AuditStatus } from '@/records/live-forms'
import type { RouteFor } from '@/records/routes'
import { updateHistory } from '@/runtime/address'
import { onShow } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import type { PagePath } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { recordOf, toNumber } from '@/shell/values'

export interface AuditField {
  /** Its name in the request. */
  key: string
  /** Its name in the application that the mall keeps. */
  from: string
  label: string
  /** The message when it is empty. */
  missing: string
  placeholder?: string
  format?: { pattern: RegExp; wrong: string }
  /** What is sent of a typed text; all but the blanks around it when left out. */
  read?: (text: string) => string
  /** Of a photo: the static picture that stands in until there is one. */
  sample?: string
}

export interface AuditConfig {
  routes: {
    load: 'app.liveplay/user/apply_data' | 'app.wl_apply/wl_apply/apply_data'
    submit: RouteFor<object>
  }
  /** The reply to a submission holds the new application. Otherwise it is loaded again. */
  repliesWithApplication?: boolean
  /** Where an approved applicant belongs. */
  space: PagePath
  guard: 'setAuthPanel' | 'setBasePanel'
  /** The folder of the stamps among the static pictures. */
  stamps: string
  fields: AuditField[]
  photos: AuditField[]
  /** A static picture that shows how to take the photos. */
  example?: string
  texts: Record<
    | 'retry'
    | 'in_audit'
    | 'star_tip'
    | 'refuse_reason'
    | 'floze_reason'
    | 'submit_repeat_tip'
    | 'submit_audit_success'
    | 'description'
    | 'description_error',
    string
  >
  /** Texts that the two applications name differently, or that only one has. */
  labels: Record<'personal_info' | 'photos' | 'must_fill' | 'submit', string> &
    Partial<Record<'fill_info' | 'in_submit', string>>
}

type State = keyof typeof AuditStatus | 'new'
const states = Object.keys(AuditStatus) as (keyof typeof AuditStatus)[]

/** An application to be an anchor, and where its review stands. */
export function useAuditForm(config: () => AuditConfig) {
  const page = usePage()
  const { routes, repliesWithApplication, space, guard } = config()
  const record = useRecord({
    route: routes.load,
    pick: ({ data }) => ({ application: recordOf(data) as AuditedApplication | undefined }),
  })
  const sending = useSubmit({
    stay: true,
    holds: 'page',
    long: () => editable.value,
    lost: { recheck: async () => Boolean(await record.load()) },
  })
  const values = reactive<Record<string, string>>({})
  const bound = ref<AuditedApplication>()
  const leaving = ref(false)
  // If the space has just sent the user here and the application says the opposite, going back would never end.
  let isBounced = page.query.from === 'space'

  const state = computed<State>(
    () => states.find((name) => AuditStatus[name] === toNumber(bound.value?.status, -1)) ?? 'new',
  )
  const editable = computed(() => state.value === 'new' || state.value === 'refused')

  function bind(application?: AuditedApplication): void {
    // Coming back from the camera shows the page again: what was typed stays unless the application changed.
    const isChanged = JSON.stringify(application) !== JSON.stringify(bound.value)
    bound.value = application
    if (application && isChanged) {
      const stored: Record<string, unknown> = { ...application }
      for (const { key, from } of [...config().fields, ...config().photos])
        values[key] = String(stored[from] ?? '')
      values.description = application.description ?? ''
    }
    if (isBounced) {
      // This holds for one reply only: after a reload or at a later show an approval leads to the space.
      isBounced = false
      page.self.query = {}
      updateHistory()
    } else if (state.value === 'approved' && page.isTop()) {
      leaving.value = true
      page.redirectTo(space)
    }
  }
  watch(record.data, (data) => bind(data?.application), { flush: 'sync' })

  const valueOf = ({ key, read = (text) => text.trim() }: AuditField) => read(values[key] ?? '')

  function problemOf(field: AuditField): Problem | undefined {
    if (!valueOf(field)) return [field.key, field.missing]
    const { pattern, wrong = '' } = field.format ?? {}
    return pattern?.test(valueOf(field)) === false ? [field.key, wrong] : undefined
  }

  function leaveField(field: AuditField): void {
    if (editable.value && field.format && problemOf(field)) page.toast(field.format.wrong)
  }

  async function submit(): Promise<void> {
    const { fields, photos, texts, labels } = config()
    const all = [...fields, ...photos]
    if (state.value === 'waiting') return page.toast(texts.submit_repeat_tip)
    const problem = all.map(problemOf).find(Boolean)
    if (problem) return askFor(page, ...problem)
    const form = Object.fromEntries(all.map((field) => [field.key, valueOf(field)]))
    await sending.submit(async () => {
      if (labels.in_submit) page.toast(labels.in_submit)
      const reply = await page.post(routes.submit, { ...form, description: values.description ?? '' })
      if (reply.errcode !== 0) return reply
      const application =
        repliesWithApplication && recordOf((reply.data as { data?: AuditedApplication }).data)
      if (application) record.data.value = { application }
      else await record.load()
      // Last, so that a reload that failed is not taken for a failed submission.
      page.toast(texts.submit_audit_success)
      screenChanged()
      return reply
    })
  }

  onShow(() => void page[guard]().then(() => record.load()))

  return { record, values, bound, state, editable, leaving, busy: sending.busy, leaveField, submit }
}
