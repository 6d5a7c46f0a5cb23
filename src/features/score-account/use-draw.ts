import { ref, shallowRef } from 'vue'
import { useRecord } from '@/components/record/record'
import type { Id } from '@/records/reply'
import type { PrizeType } from '@/records/score-account'
import { onShow } from '@/runtime/page'
import { isUnanswered, static_url } from '@/shell/http'
import { usePage } from '@/shell/page'
import { isOn, listOf, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { restingAngle, useWheel } from './wheel'

/** How a draw ended: with a prize, with the mall's refusal, or `unknown` when no answer came. */
export interface DrawResult {
  type: PrizeType | 'refused' | 'unknown'
  name: string
  img?: string
  button?: string
  prizeId?: Id
  sector?: number
  /** The user's points afterwards, when the mall has told them. */
  points?: number
}

/** The lucky draw. Guards the page, and reads the wheel and the user's points whenever it shows. */
export function useDraw() {
  const page = usePage()
  const t = useTexts('score_account.score_draw')
  const app = useTexts('common.app')
  const { angle, turnTo } = useWheel()
  const points = ref(0)
  const busy = ref(false)
  const result = shallowRef<DrawResult>()
  const showsResult = ref(false)
  /** A draw got no answer, and the points have not been read since. */
  let unsure = false

  const table = useRecord({
    route: 'app.score_draw/score_draw/turntable',
    pick({ list, score, expendScore }) {
      if (expendScore === undefined) return undefined
      // During a draw the mall's count would give the prize away, or be older than the draw.
      if (!busy.value) {
        points.value = toNumber(score)
        unsure = false
      }
      return { sectors: listOf(list), price: toNumber(expendScore) }
    },
  })

  async function makePrize(count: number): Promise<DrawResult> {
    const reply = await page.post('app.score_draw/score_draw/make_prize')
    const { data, prize, score } = reply.data
    const left = score === undefined ? undefined : toNumber(score)
    if (reply.errcode !== 0 && !isUnanswered(reply)) {
      return { type: 'refused', name: reply.message, img: static_url('static/score/error.png'), points: left }
    }
    const award = recordOf(data)
    if (!award) return { type: 'unknown', name: app.maybe_done, button: t.myprize }
    const { type, name, img, btn1 } = award
    const index = toNumber(award.turntable_index, -1)
    const sector = index >= 0 && index < count ? index : undefined
    return { type, name, img, button: btn1, prizeId: prize?.id, sector, points: left }
  }

  async function spin(count: number, price: number): Promise<DrawResult | undefined> {
    const allowed = await page.post('app.score_draw/score_draw/draw_verify')
    if (allowed.errcode !== 0) return void page.toast(allowed.message)
    points.value -= price
    const outcome = makePrize(count)
    await turnTo(outcome.then(({ sector }) => restingAngle(sector, count)))
    return outcome
  }

  async function play(): Promise<void> {
    if (busy.value || !table.data.value) return
    showsResult.value = false
    // This tap only reads the points: the user has to see them before paying again.
    if (unsure) return void table.load()
    const { sectors, price } = table.data.value
    if (points.value < price) return page.toast(t.not_enough)

    const before = points.value
    busy.value = true
    const ended = await spin(sectors.length, price)
    busy.value = false
    if (!ended) return
    result.value = ended
    showsResult.value = true
    unsure = ended.type === 'unknown'
    points.value = ended.points ?? (ended.type === 'refused' ? before : points.value)
    if (ended.points === undefined) void table.load()
  }

  /** The result of a goods prize asks for an address until it has one. */
  async function hideIfAddressed(): Promise<void> {
    const shown = result.value
    if (!showsResult.value || shown?.type !== 'goods') return
    const reply = await page.post('app.score_draw/score_draw/prize_info', { prize_id: shown.prizeId })
    if (shown === result.value && isOn(reply.data.data?.consignee)) showsResult.value = false
  }

  onShow(async () => {
    await page.setAuthPanel()
    void hideIfAddressed()
    if (!busy.value) void table.load()
  })

  return { table, points, angle, busy, result, showsResult, play }
}
