import { fetchVersion } from '@/offline'
import { runningVersion, serverPage } from '@/offline/version'
import { attempt, no, type Answer } from './answer'
import { leaveUnasked } from './leave'
import { hasSampleServices } from './server'
import { storage } from './storage'

export interface Update {
  /** The version of what runs the app: here the browser's. */
  runtimeVersion(): string
  /** False when installing a package would change nothing. */
  canInstall(): Promise<boolean>
  /** Puts a downloaded package in place; it counts from the next start. */
  install(file: Blob): Promise<Answer>
  restart(): void
}

/** The storage key of the last update: the version that ran, and the one that was installed. */
const LAST_UPDATE = 'last_update'
const updateTo = (version: string) => `${runningVersion()} ${version}`

/* A browser cannot unpack a package: the new version comes from the server that serves the app. */
export const update: Update = {
  runtimeVersion: () => /(?:Chrome|Firefox|Version)\/([\d.]+)/.exec(navigator.userAgent)?.[1] ?? '',

  async canInstall() {
    // The sample mall offers its package once, to show an update, whichever build it serves.
    if (hasSampleServices()) return true
    const version = (await serverPage())?.version
    if (!version || version === runningVersion()) return false
    // A cache on the way may keep starting the old version: the same update again would restart for ever.
    return storage.text(LAST_UPDATE) !== updateTo(version)
  },

  install: (file) =>
    attempt(async () => {
      if (!file.size) return no('failed', 'The package is empty')
      const version = (await serverPage())?.version
      if (!version || !(await fetchVersion(version))) return no('failed', 'The new version has not arrived')
      storage.set(LAST_UPDATE, updateTo(version))
      return { ok: true }
    }),

  restart: () => leaveUnasked(() => location.reload()),
}
