import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright'

function works(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** A Chromium that is already here: `CHROMIUM`, one on the PATH, or Playwright's own. */
export function findBrowser(): string | undefined {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  const onPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
  return [process.env.CHROMIUM ?? '', ...onPath, chromium.executablePath()].find(
    (path) => path && works(path),
  )
}

/** Finds a browser for the tests, or installs one: Debian's where that may be done, else Playwright's. */
export function needBrowser(): string {
  const found = findBrowser()
  if (found) return found
  const run = (command: string, ...args: string[]) => execFileSync(command, args, { stdio: 'inherit' })
  if (process.getuid?.() === 0 && works('/usr/bin/apt-get')) {
    try {
      run('apt-get', 'update', '-qq')
      run('apt-get', 'install', '-y', '-qq', 'chromium', 'fonts-noto-cjk')
    } catch {
      console.warn('Debian’s Chromium could not be installed; trying Playwright’s')
    }
  }
  if (!findBrowser()) run('npx', 'playwright', 'install', 'chromium')
  const installed = findBrowser()
  if (!installed) throw new Error('No Chromium: install one, or set CHROMIUM to its path')
  return installed
}
