import { apps } from './apps'
import { camera } from './camera'
import { clipboard } from './clipboard'
import { device } from './device'
import { dialler } from './dialler'
import { files } from './files'
import { liveStorage as storage } from './live-storage'
import { messaging } from './messaging'
import { payment } from './payment'
import { places } from './places'
import { position } from './position'
import { push } from './push'
import { scanner } from './scanner'
import { share } from './share'
import { signIn } from './sign-in'
import { update } from './update'

export type { Answer, Refusal } from './answer'
export type { ChatClient, ChatMessage } from './chat'
export type { Point } from './coordinates'
export type { PaymentProvider } from './payment'
export type { Place } from './position'
export type { PushMessage } from './push'
export type { ShareContent, ShareProvider } from './share'
export { MAP_POINT, OWN_POSITION, type PlaceFinder } from './places'
export { setPhoneServer } from './server'
export { closeSheet, onSheet, setSheetTheme } from './sheet'

/** The phone's services. Take them from here at each use, so that tests can put others in their place. */
export const phone = {
  storage,
  device,
  position,
  places,
  camera,
  scanner,
  files,
  share,
  payment,
  signIn,
  push,
  messaging,
  apps,
  update,
  clipboard,
  dialler,
}

export type Phone = typeof phone

/** Puts other services, or single operations of them, in place; gives a function that undoes it. */
export function replacePhone(parts: { [K in keyof Phone]?: Partial<Phone[K]> }): () => void {
  const before = { ...phone }
  for (const name of Object.keys(parts) as (keyof Phone)[]) {
    Object.assign(phone, { [name]: { ...phone[name], ...parts[name] } })
  }
  return () => {
    for (const name of Object.keys(parts) as (keyof Phone)[]) Object.assign(phone, { [name]: before[name] })
  }
}
