import { createApp, h, type Component } from 'vue'
import { loadCode } from '@/lazy'
import { attempt, no, type Answer } from './answer'

let close: (() => void) | undefined

/** Closes the open sheet, if there is one, as its close button does. */
export function closeSheet(): void {
  close?.()
}

let opened: (close: () => void) => () => void = () => () => undefined

/** Told of each sheet that opens, for the back press; gives what to do when the sheet has gone. */
export function onSheet(listener: typeof opened): void {
  opened = listener
}

let theme: () => string | undefined = () => undefined

/** Tells which theme a sheet wears: that of the page which opens it. */
export function setSheetTheme(find: typeof theme): void {
  theme = find
}

/**
 * Opens a full-screen sheet above the app, one at a time. Its component emits `answer` with the result, or
 * `close` when the person leaves without one.
 */
export function openSheet<T extends object>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
): Promise<Answer<T>> {
  if (close) return Promise.resolve(no('cancelled', 'Another sheet is open'))
  return attempt(
    () =>
      new Promise<Answer<T>>((resolve, reject) => {
        let unmount: (() => void) | undefined
        const free = (): boolean => {
          if (close !== cancel) return false
          close = undefined
          gone()
          return true
        }
        const settle = (answer: Answer<T>): void => {
          if (!free()) return
          unmount?.()
          resolve(answer)
        }
        const cancel = (): void => settle(no('cancelled'))
        close = cancel
        const gone = opened(cancel)

        loadCode(load)
          .then((file) => {
            if (close !== cancel) return
            if (!file) return cancel()
            const onAnswer = (answer: Answer<T>): void => settle(answer)
            unmount = mount(file.default, { ...props, onAnswer, onClose: cancel })
          })
          .catch((error: Error) => {
            free()
            reject(error)
          })
      }),
  )
}

function mount(component: Component, props: Record<string, unknown>): () => void {
  const host = document.createElement('div')
  host.dataset.theme = theme() ?? 'mall'
  ;(document.querySelector('#app') ?? document.body).append(host)
  const app = createApp({ render: () => h(component, props) })
  app.mount(host)
  return () => {
    const dialog = host.querySelector('dialog')
    dialog?.close()
    const slides = dialog?.getAnimations().map((slide) => slide.finished) ?? []
    void Promise.allSettled(slides).then(() => {
      app.unmount()
      host.remove()
    })
  }
}
