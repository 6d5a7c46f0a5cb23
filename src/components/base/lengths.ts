/** A size as callers give it: a percentage stays, anything else is a whole number of rpx. */
export function rpx(size: number | string): string {
  const text = String(size)
  return text.includes('%') ? text : `${(Number.parseInt(text, 10) || 0) / 100}rem`
}

/** Any length or sum of lengths, rpx among them: `100vh - 100rpx`. */
export function cssLength(text: string): string {
  const sum = text.replace(/([\d.]+)rpx\b/g, (_, size) => `${Number(size) / 100}rem`)
  return /[a-z%]\s*[-+]/.test(sum) ? `calc(${sum.replace(/([a-z%])\s*([-+])\s*/g, '$1 $2 ')})` : sum
}
