import { fetchNewVersion } from '@/offline'
import { attempt, no, type Answer } from './answer'

export interface Update {
  /** The version of what runs the app: here the browser's. */
  runtimeVersion(): string
  /** Puts a downloaded package in place; it counts from the next start. */
  install(file: Blob): Promise<Answer>
  restart(): void
}

export const update: Update = {
  runtimeVersion: () => /(?:Chrome|Firefox|Version)\/([\d.]+)/.exec(navigator.userAgent)?.[1] ?? '',

  install: (file) =>
    attempt(async () => {
      if (!file.size) return no('failed', 'The package is empty')
      // A browser cannot unpack it: the new version comes from the server that serves the app.
      return (await fetchNewVersion()) ? { ok: true } : no('failed', 'No new version has arrived')
    }),

  restart: () => location.reload(),
}
