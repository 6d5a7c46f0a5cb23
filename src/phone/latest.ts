/** Of requests that take each other's place only the latest counts. Both functions give a check for its reply. */
export function latestOnly() {
  let count = 0
  function follow(): () => boolean {
    const mine = count
    return () => mine === count
  }
  return {
    /** Ends all that was begun before. */
    begin(): () => boolean {
      count++
      return follow()
    },
    /** Counts for as long as what has begun last. */
    follow,
  }
}
