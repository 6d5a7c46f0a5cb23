/*
 * Takes picture uploads, serves them back by address and checks scanned QR codes. Uploads and
 * downloads share one map inside uploadRoutes, so pictures are gone after a restart. The upload
 * route judges a picture by its first bytes, stores it under a random id and drops the oldest ones
 * when the total grows too large.
 */
import type { Hono } from 'hono'
import { type Mall, randomText } from '../core/mall'

const MOST_BYTES = 10 * 1024 * 1024
const KEPT_BYTES = 20 * MOST_BYTES

/** File signatures of the picture formats that all browsers show. */
const beginnings: Record<string, RegExp> = {
  'image/png': /^\x89PNG\r\n/,
  'image/jpeg': /^\xff\xd8\xff/,
  'image/gif': /^GIF8[79]a/,
  'image/webp': /^RIFF[\s\S]{4}WEBP/,
}

function typeOf(bytes: Uint8Array): string | undefined {
  // Each byte becomes one character, so the patterns can match raw bytes. WebP needs all 12: RIFF,
  // four bytes of size, WEBP.
  const start = String.fromCharCode(...bytes.subarray(0, 12))
  return Object.keys(beginnings).find((type) => beginnings[type]!.test(start))
}

/** Keeps the latest uploaded pictures in memory. */
export function uploadRoutes(mall: Mall, web: Hono): void {
  const files = new Map<string, { type: string; bytes: Uint8Array<ArrayBuffer> }>()
  let kept = 0

  web.post('/app.util/upload/image', async (c) => {
    const english = /^en/i.test(c.req.header('accept-language') ?? '')
    const refused = (zh: string, en: string) => c.json({ errcode: 1, message: english ? en : zh, data: {} })
    const tooLarge = () => refused('图片不能超过 10MB', 'Pictures may have 10 MB at most')
    // Turns big requests away before the body is read; the extra 4096 bytes leave room for the
    // form data around the file. Without the header the comparison is with NaN and false, so the
    // size is checked again below.
    if (Number(c.req.header('content-length')) > MOST_BYTES + 4096) return tooLarge()
    const form = await c.req.formData().catch(() => undefined)
    const file = form?.get('file')
    if (!(file instanceof File)) return refused('没有收到图片', 'No picture has arrived')
    if (file.size > MOST_BYTES) return tooLarge()
    const bytes = new Uint8Array(await file.arrayBuffer())
    const type = typeOf(bytes)
    if (!type) return refused('只能上传 JPG、PNG、GIF 或 WebP 图片', 'Only JPG, PNG, GIF and WebP pictures')
    const id = randomText()
    files.set(id, { type, bytes })
    kept += bytes.length
    // A Map runs in order of insertion, so the oldest go first. With 20 pictures of 10 MB kept,
    // one more makes 210 MB and a single deletion restores the limit.
    for (const [oldest, file] of files) {
      if (kept <= KEPT_BYTES) break
      files.delete(oldest)
      kept -= file.bytes.length
    }
    return c.json({ errcode: 0, message: '', data: { file_url: `${new URL(c.req.url).origin}/files/${id}` } })
  })

  web.get('/files/:id', (c) => {
    const file = files.get(c.req.param('id'))
    if (!file) return c.text('No such file', 404)
    return c.body(file.bytes, 200, {
      'content-type': file.type,
      'cache-control': 'public, max-age=31536000, immutable',
      'x-content-type-options': 'nosniff',
    })
  })

  /** The mall's QR codes contain the address of a page. */
  mall.on('app.util/scan_code/check_code', (call) => {
    const text = call.text('url')
    const page = URL.canParse(text) ? new URL(text) : undefined
    // Cutting three characters keeps the slash: /h5/pages/a?id=1 becomes /pages/a?id=1.
    const ours = page?.origin === call.origin && page.pathname.startsWith('/h5/')
    return { data: { url: ours ? page.pathname.slice(3) + page.search : '' } }
  })
}
