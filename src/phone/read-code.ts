interface Detector {
  detect(source: ImageBitmapSource): Promise<{ rawValue: string }[]>
}
type DetectorClass = (new () => Detector) & { getSupportedFormats(): Promise<string[]> }

export type CodeReader = (source: HTMLVideoElement | ImageBitmap) => Promise<string | undefined>

/** The browser's own reader knows bar codes too; where it is missing, QR codes are read from the pixels. */
export async function codeReader(): Promise<CodeReader> {
  const Detector = (globalThis as { BarcodeDetector?: DetectorClass }).BarcodeDetector
  const formats = await Detector?.getSupportedFormats().catch((): string[] => [])
  if (Detector && formats?.includes('qr_code')) {
    const detector = new Detector()
    return async (source) => (await detector.detect(source))[0]?.rawValue
  }

  // eslint-disable-next-line no-restricted-syntax -- The scanner calls this while its sheet is loading.
  const { default: read } = await import('jsqr')
  const canvas = document.createElement('canvas')
  const paper = canvas.getContext('2d', { willReadFrequently: true })!
  return async (source) => {
    const [width, height] =
      source instanceof HTMLVideoElement
        ? [source.videoWidth, source.videoHeight]
        : [source.width, source.height]
    if (!width || !height) return undefined
    const scale = Math.min(1, 800 / Math.max(width, height))
    canvas.width = Math.round(width * scale)
    canvas.height = Math.round(height * scale)
    paper.drawImage(source, 0, 0, canvas.width, canvas.height)
    const { data } = paper.getImageData(0, 0, canvas.width, canvas.height)
    return read(data, canvas.width, canvas.height)?.data || undefined
  }
}
