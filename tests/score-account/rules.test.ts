/*
 * Checks the rules for transfers, coin amounts and the wheel as plain functions, without opening a
 * page. Tables cover the first two, and the wheel's motion is sampled frame by frame from spin-up
 * to rest.
 */
import { expect, test } from 'vitest'
import { coinAmount, transferProblem } from '@/features/score-account/rules'
import { landing, restingAngle, spinUp } from '@/features/score-account/wheel'

// The rows also fix which problem is named first: with 0 points held, the lack of points comes
// before the empty amount. A leading zero, as in 05, is no valid integer.
test.each([
  ['100', '246810', 100, undefined],
  ['101', '246810', 100, 'score_enoufh'],
  ['', '', 0, 'score_enoufh'],
  ['', '', 100, 'place_num'],
  ['0', '', 100, 'int_num'],
  ['05', '', 100, 'int_num'],
  ['5', '', 100, 'place_code'],
])('sending "%s" with the code "%s" out of %i points: %s', (amount, code, held, problem) =>
  expect(transferProblem(amount, code, held)).toBe(problem),
)

// Amounts are rounded up to five decimals: 7 × 0.0000123 = 0.0000861 becomes 0.00009. The noise of
// floating point must not be rounded up with them, so 3 × 0.1 stays 0.3.
test.each([
  [3, 0.5, 1.5],
  [7, 0.0000123, 0.00009],
  [3, 0.1, 0.3],
  [1, 0.000035, 0.00004],
])('%i points at %f cost %f', (points, rate, amount) => expect(coinAmount(points, rate)).toBe(amount))

test.each([1, 2, 3, 7, 10, 24])(
  'a wheel of %i sectors slows down onto each of them without a jerk',
  (count) => {
    let angle = 0
    for (let sector = 0; sector < count; sector++) {
      const start = spinUp(angle)
      // Each sector gets its answer at another moment after the spin-up, so landing has to take
      // over from different angles.
      const answeredAt = start.ms + sector * 137
      const end = landing(start.angleAt(answeredAt), restingAngle(sector, count))
      const at = (ms: number) => (ms < answeredAt ? start.angleAt(ms) : end.angleAt(ms - answeredAt))
      // One step for each 16 ms frame. The 2 extra frames reach past the end, so the last step
      // must be 0.
      const steps = Array.from(
        { length: (answeredAt + end.ms) / 16 + 2 },
        (_, i) => at(16 * i + 16) - at(16 * i),
      )
      expect(Math.min(...steps)).toBeGreaterThanOrEqual(0)
      // The first step is compared with 0, which makes a sudden start fail as well.
      expect(Math.max(...steps.map((step, i) => Math.abs(step - (steps[i - 1] ?? 0))))).toBeLessThan(0.5)
      expect(steps.at(-1)).toBe(0)
      angle = end.angleAt(end.ms)
      expect((angle + (sector * 360) / count) % 360).toBeCloseTo(1)
    }
  },
)
