/*
 * Starts the app with `npm start` as a process of its own and walks through it in a real browser,
 * from the root address and from the address of an inner page. Script errors and console errors
 * are gathered all the while and must be none at the end.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import { chromium } from 'playwright'
import { expect, onTestFinished, test } from 'vitest'
import { findBrowser } from '../scripts/browser.ts'

async function freePort(): Promise<number> {
  // Port 0 lets the system choose a free one. It is released again before use, since only its
  // number is needed.
  const server = createServer().listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

test('npm start serves the app, which opens on the home tab and at any page’s address', async () => {
  const port = await freePort()
  // `detached` makes npm the leader of a process group, so that the negative id below ends its
  // children too.
  const started = spawn('npm', ['start'], { env: { ...process.env, PORT: String(port) }, detached: true })
  onTestFinished(() => void process.kill(-started.pid!))
  let output = ''
  // If the process ends early, the loop ends with it, and the check below fails showing what was
  // printed.
  for await (const text of started.stdout) if ((output += text).includes('is ready')) break
  expect(output).toContain(`http://localhost:${port}/`)

  const browser = await chromium.launch({ executablePath: findBrowser() })
  onTestFinished(() => browser.close())
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, locale: 'zh-CN' })
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(error.message))
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))

  await page.goto(`http://localhost:${port}/`)
  await page.getByRole('button', { name: '购物车' }).click()
  expect(new URL(page.url()).pathname).toBe('/h5/pages/cart/cart/cart')
  await page.goto(`http://localhost:${port}/h5/pages-other/pages/system/about_us/about_us`)
  await page.getByRole('button', { name: '返回' }).waitFor()
  await page.reload()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '首页', exact: true }).waitFor()
  expect(new URL(page.url()).pathname).toBe('/h5/pages/index/home/home')
  expect(errors).toEqual([])
}, 120_000)
