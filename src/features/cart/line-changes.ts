import type { CartLine } from '@/records/cart'
import type { ApiReply, Id } from '@/records/reply'
import { isUnanswered } from '@/shell/http'

type Line = Pick<CartLine, 'id' | 'num' | 'spec'>

/**
 * The mall follows what the shopper changes: a new quantity is shown at once, one request is under way for each
 * line, and the next one carries the latest number. A refused quantity gives way to the one that the mall has.
 */
export function lineChanges(
  send: (line: Line, num: number, spec: string) => Promise<ApiReply>,
  refused: (message: string) => void,
) {
  const accepted = new Map<Id, number>()
  /** The answer was lost: the mall may have the former quantity or the new one. */
  const unsure = new Set<Id>()
  const running = new Map<Id, Promise<boolean>>()
  let count = 0

  async function bring(line: Line): Promise<boolean> {
    for (;;) {
      const had = accepted.get(line.id) ?? line.num
      if (had === line.num && !unsure.has(line.id)) return true
      const { num, spec } = line
      const reply = await send(line, num, spec)
      if (reply.errcode !== 0) {
        if (isUnanswered(reply)) unsure.add(line.id)
        line.num = had
        refused(reply.message)
        return false
      }
      accepted.set(line.id, num)
      unsure.delete(line.id)
    }
  }

  /** True once the mall has the line as it is on screen. */
  function follow(line: Line): Promise<boolean> {
    const now = running.get(line.id)
    if (now) return now
    const run = bring(line).finally(() => running.delete(line.id))
    running.set(line.id, run)
    return run
  }

  return {
    follow,
    setNum(line: Line, num: number): Promise<boolean> {
      count++
      if (!accepted.has(line.id)) accepted.set(line.id, line.num)
      line.num = num
      return follow(line)
    },
    /** Another SKU: true when the mall has taken it. */
    async setSpec(line: Line, num: number, spec: string): Promise<boolean> {
      count++
      await follow(line)
      const reply = await send(line, num, spec)
      if (reply.errcode === 0) {
        accepted.set(line.id, num)
        unsure.delete(line.id)
        return true
      }
      if (isUnanswered(reply)) unsure.add(line.id)
      refused(reply.message)
      return false
    },
    /** How many changes there were: a list that was asked for before the latest one is out of date. */
    count: () => count,
    settled: () => Promise.all(running.values()),
    /** The mall has just told how the lines are. */
    reset(): void {
      accepted.clear()
      unsure.clear()
    },
  }
}
