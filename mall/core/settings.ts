import type { Words } from './mall'

/** What the mall's owner has set, by the name that the app asks for. */
export const settings: Record<string, Words> = {
  VIP_TITLE: { zh: '会员价', en: 'Member price' },
}
