import { readings } from './readings'
import { cities, districts } from './sample-cities'

const syllables = new Map(
  [...readings.matchAll(/([a-z]+)(\S+)/g)].flatMap(([, syllable = '', characters = '']) =>
    [...characters].map((character) => [character, syllable]),
  ),
)

/** Names that are not spelt by their characters. */
const customary = new Map([
  ...cities,
  ...districts,
  [150_000, 'Inner Mongolia'],
  [610_000, 'Shaanxi'],
  [810_000, 'Hong Kong'],
  [820_000, 'Macao'],
])

const ZONE = /^(.*?)市?(?:经济|高新|高技术|循环|城乡|现代|工业|开发).*区/
const AUTONOMOUS = /^(.{2,}?)(?:蒙古|土家|朝鲜|布依|哈尼|哈萨克|傈僳|仡佬|拉祜|纳西|维吾尔|柯尔克孜|.族|自治)/
const RANK = /^(.{2,}?)(?:省|市|地区|新区|新城|管理区|风景名胜区|行政委员会|区|县|盟|旗|镇|乡)$/

function spell(name: string): string {
  const word = [...name]
    .map((character, i) => (syllables.get(character) ?? character).replace(/^[aeo]/, i ? "'$&" : '$&'))
    .join('')
  return word.charAt(0).toUpperCase() + word.slice(1)
}

/** An area's name in Latin letters, without its rank. A character with several readings gets its usual one. */
export function latinName(id: number, name: string): string {
  const zone = ZONE.exec(name)
  if (zone) return `${spell(zone[1]!)} Development Zone`.trim()
  const short = (name.includes('自治') ? AUTONOMOUS : RANK).exec(name)?.[1]
  return customary.get(id) ?? spell(short ?? name)
}
