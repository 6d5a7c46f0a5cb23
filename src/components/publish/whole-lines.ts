/** Lowers a box that shows only the beginning of its text, so that it ends between two lines. */
export function cutBetweenLines(box: HTMLElement): void {
  box.style.maxHeight = ''
  const { top } = box.getBoundingClientRect()
  let end = top + box.clientHeight
  if (box.scrollHeight <= box.clientHeight) return
  const range = document.createRange()
  const texts = document.createTreeWalker(box, NodeFilter.SHOW_TEXT)
  const lines: DOMRect[] = []
  while (texts.nextNode()) {
    range.selectNodeContents(texts.currentNode)
    lines.push(...range.getClientRects())
  }
  // From below: a tall line may reach into the one above it.
  for (const line of lines.sort((a, b) => b.bottom - a.bottom))
    if (line.top < end && line.bottom > end) end = line.top
  const last = lines.find((line) => line.bottom <= end)
  if (last) box.style.maxHeight = `${last.bottom - top}px`
}
