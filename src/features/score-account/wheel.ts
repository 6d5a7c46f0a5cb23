import { ref } from 'vue'
import { usePage } from '@/shell/page'

/** The top speed, in degrees a millisecond. */
const SPEED = 0.9
const SPIN_UP_MS = 2500
/** The wheel slows down over at least this many degrees. */
const LANDING = 600
/** How long the resting wheel is seen before the result covers it. */
const REST_MS = 600

/** A stretch of the wheel's way: its angle by the time since the stretch began. */
interface Motion {
  ms: number
  angleAt(ms: number): number
}

/** Gains speed evenly for `ms`, and keeps the top speed after that. */
export function spinUp(from: number): Motion {
  return {
    ms: SPIN_UP_MS,
    angleAt: (ms) => from + SPEED * (ms < SPIN_UP_MS ? ms ** 2 / (2 * SPIN_UP_MS) : ms - SPIN_UP_MS / 2),
  }
}

/** The angle at which a sector stands under the pointer; without one, the line between two sectors does. */
export function restingAngle(sector: number | undefined, count: number): number {
  return sector === undefined ? 180 / count : 1 - (sector * 360) / count
}

/** Slows down from the top speed until the wheel stands at `rest`, give or take whole turns. */
export function landing(from: number, rest: number): Motion {
  const way = LANDING + ((((rest - from - LANDING) % 360) + 360) % 360)
  // A cubic ease-out starts at three times its mean speed, so this takes over without a jerk.
  const length = (3 * way) / SPEED
  return { ms: length, angleAt: (ms) => from + way * (1 - (1 - Math.min(1, ms / length)) ** 3) }
}

/** The angle of a prize wheel, which only ever turns clockwise. */
export function useWheel() {
  const page = usePage()
  const angle = ref(0)
  const nextFrame = () => page.whileOpen(new Promise(requestAnimationFrame))

  /** Turns until the resting angle is known, however long that takes, and settles when the wheel stands there. */
  async function turnTo(target: Promise<number>): Promise<void> {
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return void (angle.value = await target)
    let rest: number | undefined
    void target.then((known) => (rest = known))

    let now = await nextFrame()
    async function follow(motion: Motion, mayEnd: () => boolean): Promise<void> {
      const start = now
      while (now - start < motion.ms || !mayEnd()) {
        now = await nextFrame()
        angle.value = motion.angleAt(now - start)
      }
    }
    await follow(spinUp(angle.value), () => rest !== undefined)
    await follow(landing(angle.value, rest!), () => true)
    await new Promise<void>((resolve) => page.after(REST_MS, resolve))
  }

  return { angle, turnTo }
}
