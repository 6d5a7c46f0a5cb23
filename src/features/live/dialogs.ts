import { onScopeDispose } from 'vue'
import { openActions, openDialog, type DialogOptions } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { needSections, useTexts } from '@/texts'

export type Question = Partial<Pick<DialogOptions, 'title' | 'content' | 'confirmText' | 'cancelText'>>

const MAX_LENGTH = 40

/**
 * The dialogs of the live pages; each call gets its own answer. A dialog waits while its page is covered, and
 * goes without an answer when the component that asked is gone.
 */
export function useLiveDialogs() {
  const { self: page } = usePage()
  const t = useTexts('live_common.dialog')
  const open = new Set<AbortController>()
  const waiting = new Set<string>()
  let gone = false

  function dismiss(): void {
    for (const dialog of open) dialog.abort()
  }

  function end(): void {
    gone = true
    dismiss()
  }
  onScopeDispose(end)
  page.on('unload', end)

  const shown = () =>
    new Promise<void>((resolve) => {
      if (page.shown) return resolve()
      const off = page.on('show', () => (off(), resolve()))
    })
  const unlessGone = <T>(answer: T) => (gone ? new Promise<T>(() => undefined) : answer)

  async function ask(options: () => Partial<DialogOptions>, ms = 0) {
    const dialog = new AbortController()
    const { signal } = dialog
    open.add(dialog)
    await needSections('live_common')
    await unlessGone(await shown())
    const timer = ms ? setTimeout(() => dialog.abort(), ms) : undefined
    const text = signal.aborted
      ? undefined
      : await openDialog({ title: t.title, confirmText: t.confirm, maskCancels: true, ...options(), signal })
    clearTimeout(timer)
    open.delete(dialog)
    return unlessGone({ text, timedOut: signal.aborted })
  }

  /** The second tap of a double tap can come before the dialog is drawn: it counts as cancelled. */
  async function askOnce(question: Question, options: () => Partial<DialogOptions>) {
    const key = JSON.stringify(question)
    if (waiting.has(key)) return undefined
    waiting.add(key)
    return (await ask(options).finally(() => waiting.delete(key))).text
  }

  return {
    /** Cancels the dialogs that are open or waiting. */
    dismiss,

    /** Two buttons. */
    confirm: async (question: Question): Promise<boolean> =>
      (await askOnce(question, () => ({ cancelText: t.cancel, ...question }))) !== undefined,

    /** One button. With `ms` it closes by itself after that time, and gives false then. */
    notify: async (notice: Question, ms?: number): Promise<boolean> =>
      !(await ask(() => notice, ms)).timedOut,

    /** One line of text; nothing when cancelled. */
    promptText: async ({ placeholder, value, typed, ...question }: Question & DialogOptions['input']) => {
      const input = { placeholder, value, typed, maxLength: MAX_LENGTH }
      return askOnce(question, () => ({ title: t.edit, cancelText: t.cancel, ...question, input }))
    },

    /** The index of the chosen text, or -1. */
    async pickOne(choices: string[], marked: number): Promise<number> {
      await needSections('live_common')
      return unlessGone(await openActions(choices, t.cancel, marked))
    },
  }
}
