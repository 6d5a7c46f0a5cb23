import type { PageScope } from '@/shell/page'

/** What is wrong with a form: the `name` of the field, and the message. */
export type Problem = [field: string, message: string]

const CONTROL = ':is(input, textarea, button):not(:disabled)'

/** Brings a field of the page into view, ready to be filled in. One with several controls has its `name` around them. */
export function showField({ self, isTop }: PageScope, name: string): void {
  const { scroller } = self
  // A sheet lies beside what scrolls.
  const field = scroller
    ?.closest('.page')
    ?.querySelector<HTMLElement>(`${CONTROL}[name="${name}"], [name="${name}"] ${CONTROL}`)
  if (!scroller || !field || !isTop()) return
  const topOf = (element: Element) => element.getBoundingClientRect().top
  // Not to the middle, where the message lies.
  if (scroller.contains(field))
    scroller.scrollTop += topOf(field) - topOf(scroller) - scroller.clientHeight / 5
  else field.scrollIntoView({ block: 'center' })
  field.focus({ preventScroll: true })
}

/** Says what a form lacks, and leads to the field. */
export function askFor(page: PageScope, field: string, message: string): void {
  page.toast(message)
  showField(page, field)
}
