const LONGEST_SIDE = 2000
const LIGHT_ENOUGH = 600 * 1024

/**
 * Scales a large picture down for the upload; gives the original when that fails or saves nothing. The small one
 * has a name with an ending, too: servers may go by it.
 */
export async function shrinkPicture(file: File): Promise<File> {
  if (file.size <= LIGHT_ENOUGH || file.type === 'image/gif') return file
  try {
    const picture = await createImageBitmap(file)
    const scale = Math.min(1, LONGEST_SIDE / Math.max(picture.width, picture.height))
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(picture.width * scale)
    canvas.height = Math.round(picture.height * scale)
    const pen = canvas.getContext('2d')!
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, canvas.width, canvas.height)
    pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
    picture.close()
    const small = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.85))
    if (!small || small.size >= file.size) return file
    return new File([small], `${file.name.replace(/\.[^.]*$/, '')}.jpg`, { type: small.type })
  } catch {
    return file
  }
}
