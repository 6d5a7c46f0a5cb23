/** A QR code as a PNG in Base64: `scale` pixels a module, with a border of `edge` modules. */
export function pngOf(modules: boolean[][], scale = 4, edge = 4): string {
  // 21 modules with the default scale and border give (21 + 8) × 4 = 116 pixels a side.
  const size = (modules.length + 2 * edge) * scale
  const rowBytes = Math.ceil(size / 8)
  // Each row starts with a byte for its filter, left at 0 for none: 116 rows of 1 + 15 bytes make
  // 1,856.
  const pixels = new Uint8Array((rowBytes + 1) * size)
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const dark = modules[Math.floor(y / scale) - edge]?.[Math.floor(x / scale) - edge] ?? false
      // A set bit is white, and the leftmost pixel is the highest bit: x = 10 sets 32 in the
      // second byte.
      if (!dark) pixels[y * (rowBytes + 1) + 1 + (x >> 3)]! |= 128 >> (x & 7)
    }
  }
  const head = new Uint8Array([...uint32(size), ...uint32(size), 1, 0, 0, 0, 0])
  const file = [
    ...[137, 80, 78, 71, 13, 10, 26, 10],
    ...chunk('IHDR', head),
    ...chunk('IDAT', stored(pixels)),
    ...chunk('IEND', new Uint8Array()),
  ]
  return btoa(file.map((byte) => String.fromCharCode(byte)).join(''))
}

function uint32(number: number): number[] {
  return [24, 16, 8, 0].map((shift) => (number >>> shift) & 255)
}

/** Uncompressed zlib data: one block, so at most 65,535 bytes. */
function stored(bytes: Uint8Array): Uint8Array {
  let a = 1
  let b = 0
  for (const byte of bytes) {
    a = (a + byte) % 65521
    b = (b + a) % 65521
  }
  // Low byte first, then the complement: 1,856 gives 64, 7 and 191, 248.
  const length = [bytes.length & 255, bytes.length >> 8]
  const inverse = length.map((byte) => byte ^ 255)
  return new Uint8Array([0x78, 1, 1, ...length, ...inverse, ...bytes, ...uint32(((b << 16) | a) >>> 0)])
}

function chunk(name: string, data: Uint8Array): number[] {
  const body = [...[...name].map((letter) => letter.charCodeAt(0)), ...data]
  // The checksum covers the name and the data, but not the length.
  let crc = -1
  for (const byte of body) {
    crc ^= byte
    for (let bit = 0; bit < 8; bit++) crc = (crc >>> 1) ^ (crc & 1 ? 0xedb88320 : 0)
  }
  return [...uint32(data.length), ...body, ...uint32(~crc >>> 0)]
}
