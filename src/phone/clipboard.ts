import { attempt, no, type Answer } from './answer'

export interface Clipboard {
  write(text: string): Promise<Answer>
}

export const clipboard: Clipboard = {
  write: (text) =>
    attempt(async () => {
      const written = await navigator.clipboard?.writeText(text).then(
        () => true,
        () => false,
      )
      return written || copySelected(text) ? { ok: true } : no('refused')
    }),
}

/** The older way, which also works on pages that are not served over https. */
function copySelected(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  field.style.cssText = 'position:fixed;opacity:0'
  const focused = document.activeElement
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true })
  return copied
}
