import { type Call, w } from '../core/mall'
import { areaOf } from '../places/regions'

const streets = [
  [460_204, w('迎宾路 88 号 3 幢 201', '88 Yingbin Road, Building 3, Room 201')],
  [330_106, w('万塘路 18 号黄龙时代广场 B 座', '18 Wantang Road, Huanglong Times Plaza, Tower B')],
  [330_106, w('文三路 398 号枫华苑', '398 Wensan Road, Fenghua Garden')],
] as const

/** The sample people's addresses, then their streets, places and doors: a text stands before its parts. */
const texts = [
  ...streets.map(([region, { zh, en }]) => w(areaOf(region) + zh, `${areaOf(region, 'en')} ${en}`)),
  ...streets.map(([, street]) => street),
  w('黄龙时代广场 B 座', 'Huanglong Times Plaza, Tower B'),
  w('枫华苑', 'Fenghua Garden'),
  w('5 幢 602', 'Building 5, Room 602'),
]

/** An address, or a part of one, with the sample streets in the caller's language. */
export function sayStreet(call: Call, text: string): string {
  return texts.reduce((said, words) => said.replace(words.zh, call.say(words)), text)
}
