import { svg } from '../../media/drawing'
import { cross, type Drawing, icon, scene, tick } from '../../media/motifs'

const BULBS = 24
const CONFETTI = ['#ffd36b', '#ff8fa3', '#8fe3ff', '#fff']

const rim: Drawing = async () => {
  const bulbs = Array.from(
    { length: BULBS },
    (_, i) =>
      `<circle cx="300" cy="17" r="7" fill="${i % 2 ? '#fff' : '#ffe58a'}" transform="rotate(${(i * 360) / BULBS} 300 300)"/>`,
  )
  return svg(
    600,
    600,
    `<circle cx="300" cy="300" r="298" fill="#fc8b01" stroke="#ffd36b" stroke-width="4"/>${bulbs.join('')}`,
  )
}

const confetti: Drawing = async () => {
  const pieces = Array.from({ length: 44 }, (_, i) => {
    const place = `translate(${(i * 283) % 750} ${110 + ((i * i * 53) % 680)}) rotate(${i * 47})`
    return `<rect width="${10 + (i % 3) * 6}" height="8" rx="3" fill="${CONFETTI[i % 4]}" opacity=".7" transform="${place}"/>`
  })
  return svg(750, 820, pieces.join(''))
}

export const accountPictures: Record<string, Drawing> = {
  'score/bg.png': scene('violet', 750, 1334),
  'score/caidai.png': confetti,
  'score/circle.png': rim,
  'score/error.png': icon('😅'),
  // A mall keeps these two under each other's names.
  'cash_order/pay_fail.png': tick,
  'cash_order/pay_success.png': cross,
}
