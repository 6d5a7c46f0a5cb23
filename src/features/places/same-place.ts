import { narrow } from '@/components/typed-text'

/** A text as its words, each with a blank behind it. A number is one word, and so is a Chinese character. */
const wordsOf = (text: string): string =>
  (text.match(/\d+|[a-z]+|[^\s\d\p{P}\p{S}]/giu) ?? []).map((word) => `${word.toLowerCase()} `).join('')

/**
 * Whether a text holds another one whole, word by word. That begins where a name can: after a sign, a number or what
 * the number counts ("398号枫华苑"). It may go on, as 北山街 in "北山街12号", but 新人民路 does not hold 人民路.
 */
function holds(text: string, part: string): boolean {
  const names = text
    .replace(/(\d+)\s*(\p{Script=Han}?)/gu, ',$1,$2,')
    .split(/[\p{P}\p{S}]|\s(?=\p{Script=Han})/u)
  return names.some((_, i) => wordsOf(names.slice(i).join(' ')).startsWith(wordsOf(part)))
}

/** A text without the names of the area, which has a field of its own, however many of them it begins with. */
function streetIn(text: string, area: string): string {
  let names = area
  while (!text.startsWith(names)) names = names.slice(1)
  return text.slice(names.length)
}

/**
 * Whether a changed address still names the place of the former one: one of the two holds the other. The names of an
 * area alone tell no place.
 */
export function isSamePlace(now: string, before: string, area = ''): boolean {
  const [street, former] = [now, before].map((text) => streetIn(narrow(text).trim(), area)) as [
    string,
    string,
  ]
  return street === former || (Boolean(street && former) && (holds(street, former) || holds(former, street)))
}
