/** Rich text as a tree, the other form in which the mall may send it. */
export interface RichNode {
  type?: 'node' | 'text'
  name?: string
  text?: string
  attrs?: Record<string, string>
  children?: RichNode[]
}

const escaped = (text: unknown) => String(text ?? '').replace(/[&<>"]/g, (char) => `&#${char.charCodeAt(0)};`)

function nodeHtml(node: RichNode): string {
  if (!node || typeof node !== 'object') return ''
  if (node.type === 'text' || !node.name) return escaped(node.text)
  const name = /^[a-z][a-z0-9]*$/i.test(node.name) ? node.name : 'span'
  const attributes = Object.entries(node.attrs ?? {})
    .filter(([key]) => /^[a-z-]+$/i.test(key))
    .map(([key, value]) => ` ${key}="${escaped(value)}"`)
  return `<${name}${attributes.join('')}>${htmlOf(node.children)}</${name}>`
}

/** HTML of rich text in either form; still to be cleaned before it is shown. */
export function htmlOf(content: string | RichNode[] | undefined): string {
  return Array.isArray(content) ? content.map(nodeHtml).join('') : String(content ?? '')
}
