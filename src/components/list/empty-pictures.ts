import { static_url } from '@/shell/http'

const kinds = 'default order coupon collection commodity result article permissions location search'.split(
  ' ',
)
/** The mall keeps these with its pictures of the live pages. */
const liveKinds = ['shop', 'fans', 'live']

export function livePicture(kind: string): string | undefined {
  return liveKinds.includes(kind) ? static_url(`static/wxliveplay/default-${kind}.png`) : undefined
}

/** What stands above the sentence of an empty list; nothing for an unknown kind. */
export function emptyPicture(kind: string): string | undefined {
  return kinds.includes(kind) ? static_url(`static/components/nodata/${kind}.png`) : livePicture(kind)
}
