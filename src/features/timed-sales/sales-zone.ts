import { phone } from '@/phone'
import { hasSampleServices, serverUrl } from '@/phone/server'
import { currentLocale } from '@/texts'

/** The outside web shop: the one that is set, else the sample mall's. It is told who the user is, so https only. */
function webShop(setting: string): string {
  if (setting) return /^https:\/\//i.test(setting) ? setting.replace(/\/+$/, '') : ''
  return hasSampleServices() ? serverUrl(`play/shop/${currentLocale()}`) : ''
}

/** The web shop's seckill page for this user; "" without a web shop. */
export function salesZoneAddress(setting: string = import.meta.env.VITE_SALES_ZONE_URL ?? ''): string {
  const shop = webShop(setting)
  return shop && `${shop}/seckill?userid=${phone.storage.text('userid')}`
}
