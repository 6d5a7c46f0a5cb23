import {
  defineAsyncComponent,
  inject,
  onBeforeUnmount,
  shallowReactive,
  shallowRef,
  watch,
  type Component,
  type ComponentOptions,
  type InjectionKey,
} from 'vue'
import { reloadLostStyles } from './lost-styles'

/*
 * The one way to load code after the start. A file may not come: the network has a gap, or a new deployment has
 * removed it. The runtime tells the user and offers another try (`runtime/load-failure.ts`).
 */

/** Loads again what has failed; true when it came. */
export type Retry = () => Promise<boolean>

/** What is missing on all pages, such as texts. */
export const missingEverywhere = shallowReactive(new Set<Retry>())
/** What is missing on one page. */
export const missingKey: InjectionKey<Set<Retry>> = Symbol('missing')

let offerRetry: (retry: Retry) => Promise<unknown> = () => Promise.resolve()

/** `offer` settles when a retry has worked or the user has given up. */
export function onLoadFailure(offer: typeof offerRetry): void {
  offerRetry = offer
}

const failedBefore = new WeakSet<object>()

/** Loads without a message, for preloads and for what the app can do without. Gives nothing on a failure. */
export async function tryLoad<T>(load: () => Promise<T>): Promise<T | undefined> {
  try {
    const styles = reloadLostStyles()
    const code = await load()
    // A half-written file may be empty, which is no error to the browser.
    if (code && typeof code === 'object' && !Object.keys(code).length) throw new Error('A file came empty')
    if (failedBefore.has(load) && !(await styles)) return undefined
    failedBefore.delete(load)
    return code
  } catch (error) {
    console.error(error)
    failedBefore.add(load)
    return undefined
  }
}

/** Loads what a tap needs. On a failure a dialog offers another try; gives nothing when the user declines. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T | undefined> {
  let code: T | undefined
  const attempt = async () => (code = await tryLoad(load)) !== undefined
  if (!(await attempt())) await offerRetry(attempt)
  return code
}

/**
 * A component that is loaded when it is first drawn; `placeholder` stands in until then. After a failure its page
 * shows a notice with another try.
 */
export function lazyComponent<T extends Component>(
  load: () => Promise<T | { default: T }>,
  placeholder?: Component,
): T {
  const failed = shallowRef(false)
  let deliver: (component: T) => void
  const delivered = new Promise<T>((resolve) => (deliver = resolve))

  async function attempt(): Promise<boolean> {
    const file = await tryLoad(load)
    failed.value = !file
    if (file) deliver('default' in file ? (file.default as T) : file)
    return !failed.value
  }

  const component = defineAsyncComponent({ loader: () => delivered, loadingComponent: placeholder, delay: 0 })
  const { setup } = component as ComponentOptions
  let started = false
  ;(component as ComponentOptions).setup = (props, context) => {
    const missing = inject(missingKey, missingEverywhere)
    // One for each instance, so that the notice stays while any of them is on the page.
    const retry = () => attempt()
    watch(failed, (now) => (now ? missing.add(retry) : missing.delete(retry)), { flush: 'sync' })
    onBeforeUnmount(() => missing.delete(retry))
    if (!started || failed.value) {
      started = true
      failed.value = false
      void attempt()
    }
    return setup!(props, context)
  }
  return component
}
