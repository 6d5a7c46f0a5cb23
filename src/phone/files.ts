import { attempt, no, type Answer } from './answer'
import { device } from './device'
import { openSheet } from './sheet'
import { timeoutSignal } from './timeout'

export interface Files {
  /** Sends a file as the form field `file` and gives the server's reply as it came. */
  upload(url: string, file: Blob): Promise<Answer<{ text: string }>>
  /** Reports whole percents, as far as the server tells the size. */
  download(url: string, onProgress?: (percent: number) => void): Promise<Answer<{ file: Blob }>>
  /**
   * Saves a picture, given by its address or as a file, where the person finds their pictures: as a PNG or JPEG.
   * One that its server lets nobody read is shown large instead, for a long press: then the answer is `cancelled`.
   */
  saveToAlbum(picture: string | Blob): Promise<Answer>
}

export const files: Files = {
  upload: (url, file) =>
    attempt(async () => {
      const body = new FormData()
      body.append('file', file)
      const response = await fetch(url, { method: 'POST', body, signal: timeoutSignal(10_000) })
      return response.ok
        ? { ok: true, text: await response.text() }
        : no('failed', `Status ${response.status}`)
    }),

  download: (url, onProgress) =>
    attempt(async () => {
      const response = await fetch(url, { signal: timeoutSignal(60_000) })
      if (response.status !== 200) return no('failed', `Status ${response.status}`)
      if (!response.body || !onProgress) return { ok: true, file: await response.blob() }

      const total = Number(response.headers.get('content-length'))
      const parts: Uint8Array<ArrayBuffer>[] = []
      let received = 0
      let told = 0
      const reader = response.body.getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        parts.push(part.value)
        received += part.value.length
        const percent = total ? Math.min(99, Math.floor((received / total) * 100)) : 0
        if (percent > told) onProgress((told = percent))
      }
      onProgress(100)
      return { ok: true, file: new Blob(parts, { type: response.headers.get('content-type') ?? '' }) }
    }),

  saveToAlbum: (picture) =>
    attempt(async () => {
      if (typeof picture === 'string') {
        const got = await files.download(picture)
        return got.ok ? files.saveToAlbum(got.file) : showForSaving(picture)
      }
      const file = await asFile(picture)
      // A link would put it among the documents of an iPhone; its share sheet knows the album.
      if (device.platform() === 'ios' && (await shareWithApps({ files: [file] }))) return { ok: true }
      const link = document.createElement('a')
      link.href = URL.createObjectURL(file)
      link.download = file.name
      link.click()
      setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
      return { ok: true }
    }),
}

/** Other sites' pictures can always be shown, but read only where their server allows it. */
async function showForSaving(address: string): Promise<Answer> {
  const picture = new Image()
  picture.src = address
  await picture.decode()
  return openSheet(() => import('./sheets/PictureToSave.vue'), { address })
}

/** The longer side of a drawing in pixels, once it is a PNG. */
const DRAWING_PX = 1650

/** Albums and chat apps do not take every format, an SVG least of all: anything but PNG and JPEG is converted. */
export async function asFile(picture: Blob): Promise<File> {
  const kind = /^image\/(\w+)/.exec(picture.type)?.[1] ?? 'png'
  const isJpeg = /^jpe?g$/.test(kind)
  const content = isJpeg || kind === 'png' ? picture : await toPng(picture, kind === 'svg')
  const ending = isJpeg ? 'jpeg' : 'png'
  return new File([content], `orbelle-${Date.now()}.${ending}`, { type: `image/${ending}` })
}

async function toPng(picture: Blob, scalable: boolean): Promise<Blob> {
  const image = new Image()
  image.src = URL.createObjectURL(picture)
  try {
    await image.decode()
    const scale = scalable ? DRAWING_PX / Math.max(image.width, image.height) : 1
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(image.width * scale)
    canvas.height = Math.round(image.height * scale)
    const context = canvas.getContext('2d')!
    // Albums show a transparent ground as black, on which a code cannot be scanned.
    context.fillStyle = '#fff'
    context.fillRect(0, 0, canvas.width, canvas.height)
    context.drawImage(image, 0, 0, canvas.width, canvas.height)
    return await new Promise((resolve, reject) =>
      canvas.toBlob((png) => (png ? resolve(png) : reject(new Error('The picture cannot be drawn')))),
    )
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

/** Gives false where the browser cannot share, or does not believe that the person asked for it. */
export async function shareWithApps(content: ShareData): Promise<boolean> {
  if (!navigator.canShare?.(content)) return false
  return navigator.share(content).then(
    () => true,
    (error: Error) => {
      if (error.name === 'NotAllowedError') return false
      throw error
    },
  )
}
