import type { ApiReply, Id } from '@/records/reply'
import { isUnanswered } from '@/shell/http'
import type { Line } from './tabs'

/**
 * Sends the shopper's changes to the mall. A new quantity is shown at once; each line has one request at a time,
 * and the next one carries the latest number. After a refusal the last accepted quantity is shown again.
 */
export function lineChanges(
  send: (line: Line, num: number, spec: string | null) => Promise<ApiReply>,
  refused: (message: string) => void,
) {
  const accepted = new Map<Id, number>()
  /** The reply was lost: the mall may have the former quantity or the new one. */
  const unsure = new Set<Id>()
  const running = new Map<Id, Promise<ApiReply | undefined>>()
  let count = 0

  async function sendUntilCurrent(line: Line): Promise<ApiReply | undefined> {
    for (;;) {
      const had = accepted.get(line.id) ?? line.num
      if (had === line.num && !unsure.has(line.id)) return undefined
      const { num, spec = null } = line
      const reply = await send(line, num, spec)
      if (reply.errcode !== 0) {
        if (isUnanswered(reply)) unsure.add(line.id)
        line.num = had
        refused(reply.message)
        return reply
      }
      accepted.set(line.id, num)
      unsure.delete(line.id)
    }
  }

  /** Resolves once the mall has the line as it is on screen, or with the reply that failed. */
  function sync(line: Line): Promise<ApiReply | undefined> {
    const now = running.get(line.id)
    if (now) return now
    const run = sendUntilCurrent(line).finally(() => running.delete(line.id))
    running.set(line.id, run)
    return run
  }

  return {
    sync,
    setNum(line: Line, num: number): void {
      count++
      if (!accepted.has(line.id)) accepted.set(line.id, line.num)
      line.num = num
      void sync(line)
    },
    /** Changes the SKU; true when the mall has accepted it. */
    async setSpec(line: Line, num: number, spec: string): Promise<boolean> {
      count++
      await sync(line)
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
    /** How many changes there were: a list requested before the latest one is out of date. */
    count: () => count,
    settled: () => Promise.all(running.values()),
    /** Call when the cart has been reloaded. */
    reset(): void {
      accepted.clear()
      unsure.clear()
    },
  }
}
