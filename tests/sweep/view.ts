import { feedback } from '@/runtime/feedback'
import type { State } from '../kit/sweep-cases'

const marks: Record<State, string> = {
  empty: '[data-state=empty]',
  failed: '[data-state=failed]',
  loading: '.skeleton, .spinner, .page-loading, [data-state=loading]',
}

/** The first visible mark of a state, described for the report. */
export function findState(page: Element, state: State): string | undefined {
  if (state === 'loading' && feedback.loading !== undefined) return 'the loading sign'
  const mark = [...page.querySelectorAll<HTMLElement>(marks[state])].find((one) => one.checkVisibility())
  return mark && (mark.innerText.trim().replace(/\s+/g, ' ') || `class="${mark.className}"`)
}

/** The texts below an element, with those of fields and labels. */
export function textsOf(root: Element): string[] {
  const texts: string[] = []
  const nodes = document.createTreeWalker(root, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT)
  while (nodes.nextNode()) {
    const node = nodes.currentNode
    if (node instanceof Element) {
      texts.push(...['aria-label', 'placeholder', 'alt'].map((name) => node.getAttribute(name) ?? ''))
      if (node instanceof HTMLInputElement || node instanceof HTMLTextAreaElement) texts.push(node.value)
    } else texts.push(node.textContent!)
  }
  return texts.map((text) => text.trim()).filter(Boolean)
}

/** The names of the fields that an iPhone would zoom in on. */
export function smallFields(root: Element): string[] {
  return [...root.querySelectorAll<HTMLInputElement>('textarea, input:not([type=file], [type=hidden])')]
    .filter((field) => field.checkVisibility() && parseFloat(getComputedStyle(field).fontSize) < 16)
    .map((field) => field.placeholder || field.ariaLabel || field.name)
}

/** A version such as v1.0.0 is no key. */
const textKey = /^(?!v\d+\.\d)[a-z][a-z\d_]*(\.[a-z\d_-]+)+$/
const sections = Object.keys(import.meta.glob('@/texts/zh/*.ts')).map((path) => /(\w+)\.ts$/.exec(path)![1])
/** Among other words only the keys of our own sections: there may be addresses, too. */
const keyAmongWords = new RegExp(`(?<![a-zA-Z_./@-])(${sections.join('|')})\\.[a-z_]`)
const brokenValue = /undefined|NaN|\[object|\bnull\b|Invalid Date/

export const isBroken = (text: string) =>
  [textKey, keyAmongWords, brokenValue].some((broken) => broken.test(text))

/** What differs from one mall to the next. A countdown's digits may be texts of their own. */
const passing = [
  /^\d\d$|\d+([-:/]\d+)+(\.\d)?/g,
  // Order numbers, codes, the letters of a captcha
  /\b(?=\w*\d)[\dA-Z]{6,}\b|\b[\dA-Z]( [\dA-Z]){3}\b/g,
  // The rider's way, the time of a group
  /\d+(?= 米|分\d+秒|秒)/g,
]

export const lasting = (text: string) => passing.reduce((rest, part) => rest.replace(part, '#'), text)
