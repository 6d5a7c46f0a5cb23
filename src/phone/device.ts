import { version } from '../../package.json'
import { platform } from './platform'
import { onPosted } from './posted'

type NetworkType = 'none' | 'wifi' | '2g' | '3g' | '4g' | '5g' | 'unknown'
type Off = () => void

export interface Device {
  readonly appVersion: string
  platform(): 'android' | 'ios'
  network(): NetworkType
  /** Called when the type changes, not when only the speed does. */
  onNetwork(listener: (type: NetworkType) => void): Off
  onForeground(listener: () => void): Off
  onBackground(listener: () => void): Off
  keepScreenOn(on: boolean): void
  /** The query that the app was opened with. */
  launchQuery(): Record<string, string>
  /** A deep link that the phone handed over: in a browser the query field `launch`. */
  launchArguments(): string
  /** The app is opened by a link again while it runs; `launchArguments` then gives the new ones. */
  onLaunch(listener: () => void): Off
  /** Leaves the app for the phone's home screen. */
  leave(): void
}

interface Connection extends EventTarget {
  type?: string
  effectiveType?: string
}

const connection = (navigator as { connection?: Connection }).connection
let relaunchedWith: string | undefined
let awake: Promise<WakeLockSentinel | undefined> | undefined

function network(): NetworkType {
  if (!navigator.onLine || connection?.type === 'none') return 'none'
  if (connection?.type === 'wifi' || connection?.type === 'ethernet') return 'wifi'
  // Without a type, `effectiveType` tells the speed of any network, wifi too.
  if (connection?.type !== 'cellular') return 'unknown'
  const speed = connection.effectiveType?.replace('slow-', '')
  return speed === '2g' || speed === '3g' || speed === '4g' ? speed : 'unknown'
}

function onVisibility(state: DocumentVisibilityState, listener: () => void): Off {
  const check = (): void => void (document.visibilityState === state && listener())
  document.addEventListener('visibilitychange', check)
  return () => document.removeEventListener('visibilitychange', check)
}

function lockScreen(): void {
  awake = navigator.wakeLock?.request('screen').catch(() => undefined)
}

export const device: Device = {
  appVersion: version,

  platform,

  network,

  onNetwork(listener) {
    let last = network()
    const check = (): void => {
      const type = network()
      if (type !== last) listener((last = type))
    }
    const sources = [window, connection].filter((source) => source !== undefined)
    const events = ['online', 'offline', 'change']
    for (const source of sources) for (const event of events) source.addEventListener(event, check)
    return () => {
      for (const source of sources) for (const event of events) source.removeEventListener(event, check)
    }
  },

  onForeground: (listener) => onVisibility('visible', listener),
  onBackground: (listener) => onVisibility('hidden', listener),

  keepScreenOn(on) {
    document.removeEventListener('visibilitychange', relock)
    void awake?.then((lock) => lock?.release())
    awake = undefined
    if (!on) return
    lockScreen()
    document.addEventListener('visibilitychange', relock)
  },

  launchQuery: () => Object.fromEntries(new URLSearchParams(location.search)),
  launchArguments: () => relaunchedWith ?? device.launchQuery().launch ?? '',
  onLaunch(listener) {
    const stop = onPosted<unknown>('launch', (text) => {
      relaunchedWith = String(text ?? '')
      listener()
    })
    return () => {
      relaunchedWith = undefined
      stop()
    }
  },

  leave() {
    // Only windows that a script opened may be closed.
    window.close()
    setTimeout(() => location.replace('about:blank'), 200)
  },
}

/** The browser lets go of the screen whenever the app is hidden. */
function relock(): void {
  if (document.visibilityState === 'visible') lockScreen()
}
