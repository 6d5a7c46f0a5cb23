import { reactive } from 'vue'
import { onRunEnd } from './run'
import { guardBack, topPage } from './stack'

export interface DialogOptions {
  title?: string
  content?: string
  confirmText: string
  /** Without it the dialog has one button. */
  cancelText?: string
  /** Asks for a line of text, which `confirm` then gives. */
  input?: {
    placeholder?: string
    value?: string
    maxLength?: number
    /** Is told what was typed, also when the dialog is cancelled. */
    typed?(text: string): void
  }
  /** A tap beside the dialog cancels it, unless something was typed. */
  maskCancels?: boolean
  /** Cancels the dialog. */
  signal?: AbortSignal
}

interface OpenDialog extends DialogOptions {
  id: number
  text: string
  close(confirmed: boolean): void
}

interface OpenSheet {
  items: string[]
  cancelText: string
  /** The index of the item that is marked as the present choice. */
  marked?: number
  close(index: number): void
}

/** What lies above all pages: one toast, one loading sign, dialogs and a sheet of actions. */
export const feedback = reactive({
  toast: { text: '', id: 0 },
  loading: undefined as string | undefined,
  dialogs: [] as OpenDialog[],
  sheet: undefined as OpenSheet | undefined,
})

let count = 0
let toastTimer: ReturnType<typeof setTimeout> | undefined
let stopWatching: (() => void) | undefined

/** How long a message can be read; what follows it waits as long. Tests read faster than people. */
export const reading = { ms: 2000 }

export function showToast(text: string): void {
  clearTimeout(toastTimer)
  feedback.toast = { text, id: ++count }
  if (text) toastTimer = setTimeout(() => (feedback.toast = { text: '', id: ++count }), reading.ms)
}

/** The sign stays until `endLoading`, or until the page that asked for it is gone. */
export function startLoading(text: string): void {
  stopWatching?.()
  stopWatching = topPage()?.on('unload', endLoading)
  feedback.loading = text
}

export function endLoading(): void {
  stopWatching?.()
  feedback.loading = undefined
}

/** Gives the typed text (or '') when confirmed, nothing when cancelled. */
export function openDialog(options: DialogOptions): Promise<string | undefined> {
  return new Promise((resolve) => {
    const id = ++count
    // The first of several is the one to be seen.
    const release = guardBack(() => feedback.dialogs[0]?.close(false))
    const dialog: OpenDialog = {
      ...options,
      id,
      text: options.input?.value ?? '',
      close(confirmed) {
        const open = feedback.dialogs.find((one) => one.id === id)
        if (!open) return
        release()
        open.input?.typed?.(open.text)
        feedback.dialogs = feedback.dialogs.filter((one) => one.id !== id)
        resolve(confirmed ? open.text : undefined)
      },
    }
    feedback.dialogs.push(dialog)
    options.signal?.addEventListener('abort', () => dialog.close(false))
  })
}

/** Gives the index of the chosen item, or -1. */
export function openActions(items: string[], cancelText: string, marked?: number): Promise<number> {
  feedback.sheet?.close(-1)
  return new Promise((resolve) => {
    const release = guardBack(() => feedback.sheet?.close(-1))
    feedback.sheet = {
      items,
      cancelText,
      marked,
      close(index) {
        release()
        feedback.sheet = undefined
        resolve(index)
      },
    }
  })
}

onRunEnd(() => {
  showToast('')
  endLoading()
  feedback.dialogs = []
  feedback.sheet = undefined
})
