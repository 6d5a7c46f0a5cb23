/** Makes each English noun that is written with "(s)" agree with the number before it: "1 point", "2 points". */
export function agree(text: string): string {
  return text.replace(
    /([\d.,]*\d)(\D*?)\(s\)/g,
    (_, count: string, words: string) => `${count}${words}${Number(count) === 1 ? '' : 's'}`,
  )
}
