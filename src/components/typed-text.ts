/** Chinese keyboards also type wide digits and signs. */
export const narrow = (text: string): string => text.normalize('NFKC').replace(/。/g, '.')

/** A code or number without the blanks and dashes that people group it with. */
export const ungrouped = (text: string): string => narrow(text).replace(/[\s\p{Pd}]/gu, '')

/** The number of an identity card, whose last character may be an "X". */
export const idNumber = (text: string): string => ungrouped(text).toUpperCase()

/** Phones and address books write numbers with spaces and with their country's code. */
export function phoneNumber(text: string, dialCode = '86'): string {
  const number = narrow(text).replace(/[^\d+]/g, '')
  return number.replace(new RegExp(`^(\\+|00)${dialCode}`), '')
}

/** A mobile number in its plain form. Any other, such as a landline with an extension, stays as it was typed. */
export function contactNumber(text: string): string {
  const number = phoneNumber(text)
  return /^1\d{10}$/.test(number) && !/\p{L}/u.test(text) ? number : text
}

/**
 * Leaves in a field only what is kept of the typed text, and the caret where the text goes on. Of what is typed into
 * a full field, the part beyond its `size` does not count.
 */
export function keepTyped(input: HTMLInputElement, keep: (text: string) => string, size = Infinity): string {
  const whole = keep(input.value)
  const end = Math.min(whole.length, keep(input.value.slice(0, input.selectionEnd ?? 0)).length)
  const caret = Math.max(0, end - Math.max(0, whole.length - size))
  const text = whole.slice(0, caret) + whole.slice(end)
  if (text !== input.value) {
    input.value = text
    input.setSelectionRange(caret, caret)
  }
  return text
}
