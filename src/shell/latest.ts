/** Of requests that take each other's place only the latest counts. */
export function latestOnly() {
  let count = 0
  /** Gives a check that is true until another one begins or this one is dropped. */
  function follow(): () => boolean {
    const mine = count
    return () => mine === count
  }
  function drop(): void {
    count++
  }
  return {
    begin(): () => boolean {
      drop()
      return follow()
    },
    drop,
    follow,
  }
}
