import { execFile } from 'node:child_process'
import { once } from 'node:events'
import { copyFile, mkdir, readFile, writeFile } from 'node:fs/promises'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { serve } from '@hono/node-server'
import { createMall } from '@mall/app'
import { appFiles } from '@mall/host/app-files'
import { nodeSurroundings } from '@mall/host/start'

/** Into a folder of its own: another test builds `dist/` at the same time. */
export async function buildInto(folder: string): Promise<void> {
  const env = { ...process.env, NODE_ENV: 'production' }
  const options = ['--logLevel', 'error', '--outDir', folder, '--bypass-lock']
  await promisify(execFile)('npx', ['vite', 'build', ...options], { env })
}

/**
 * Another version, made faster than by a build: all scripts get new names, the styles keep theirs. It has only the
 * given assets, so that it is soon cached.
 */
export async function deriveVersion(from: string, to: string, name: string, assets: string[]): Promise<void> {
  const renamed = (text: string) => text.replace(/(-[\w-]{8}|files-\w+)\.(js|json)\b/g, `$1.${name}.$2`)
  const read = (file: string) => readFile(join(from, file), 'utf8')
  const write = (file: string, text: string) => writeFile(join(to, renamed(file)), renamed(text))
  await mkdir(join(to, 'assets'), { recursive: true })
  await copyFile(join(from, 'service-worker.js'), join(to, 'service-worker.js'))
  const list: string[] = []
  for (const file of assets) {
    const text = await read(file)
    await write(file, text)
    list.push(`${file}#${Buffer.byteLength(renamed(text))}`)
  }
  const html = await read('index.html')
  await write(/assets\/files-\w+\.json/.exec(html)![0], JSON.stringify(list))
  // The policy names the first script by a hash, which is wrong now.
  await write('index.html', html.replace(/<meta http-equiv[^>]*>/, ''))
}

type Fault = (path: string) => Response | Promise<Response> | undefined

/** A host whose build can be exchanged, and which can be stopped and started again at the same address. */
export async function startHost(folder: string) {
  const shop = createMall(nodeSurroundings)
  let files = appFiles(folder, () => true)
  const server = serve({
    port: 0,
    fetch(request) {
      const { pathname } = new URL(request.url)
      host.requested.push(pathname)
      return host.fault?.(pathname) ?? (pathname.startsWith('/h5/') ? files(request) : shop.fetch(request))
    },
  }) as Server
  const { port } = server.address() as AddressInfo
  const host = {
    shop,
    url: `http://localhost:${port}`,
    requested: [] as string[],
    /** Answers in place of the host, where it gives something. */
    fault: undefined as Fault | undefined,
    deploy: (next: string, isSample = true) => void (files = appFiles(next, () => isSample)),
    stop: () => server.close().closeAllConnections(),
    resume: () => once(server.listen(port), 'listening'),
  }
  return host
}
