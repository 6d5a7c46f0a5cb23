/** Chinese keyboards also type wide digits and signs. */
export const narrow = (text: string): string => text.normalize('NFKC').replace(/。/g, '.')

/** Phones and address books write numbers with spaces and with their country's code. */
export function phoneNumber(text: string, dialCode = '86'): string {
  const number = narrow(text).replace(/[^\d+]/g, '')
  return number.replace(new RegExp(`^(\\+|00)${dialCode}`), '')
}

/** Leaves in a field only what is kept of the typed text, and the caret where the text goes on. */
export function keepTyped(input: HTMLInputElement, keep: (text: string) => string): string {
  const text = keep(input.value)
  if (text !== input.value) {
    const caret = Math.min(text.length, keep(input.value.slice(0, input.selectionEnd ?? 0)).length)
    input.value = text
    input.setSelectionRange(caret, caret)
  }
  return text
}
