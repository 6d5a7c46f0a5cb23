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
      // A browser takes the new version from the server once it has forgotten the old one.
      const names = 'caches' in window ? await caches.keys() : []
      await Promise.all(names.map((name) => caches.delete(name)))
      return { ok: true }
    }),

  restart: () => location.reload(),
}
