/** Per version from 1 on, at error correction level M: all codewords, correction codewords a block, blocks. */
const versions = [
  [26, 10, 1],
  [44, 16, 1],
  [70, 26, 1],
  [100, 18, 2],
  [134, 24, 2],
  [172, 16, 4],
  [196, 18, 4],
  [242, 22, 4],
  [292, 22, 5],
  [346, 26, 5],
] as const

/** More does not fit into a code. */
export const MOST_BYTES = 213

/** The remainder of dividing polynomials over GF(2), as format and version bits need it. */
function remainder(value: number, divisor: number): number {
  const length = (number: number) => 32 - Math.clz32(number)
  while (length(value) >= length(divisor)) value ^= divisor << (length(value) - length(divisor))
  return value
}

function multiply(a: number, b: number): number {
  let product = 0
  for (; b > 0; b >>= 1) {
    if (b & 1) product ^= a
    a = a & 128 ? (a << 1) ^ 0x11d : a << 1
  }
  return product
}

function correction(data: number[], count: number): number[] {
  let generator = [1]
  for (let i = 0, root = 1; i < count; i++, root = multiply(root, 2)) {
    generator = [...generator, 0].map((part, at) => part ^ multiply(generator[at - 1] ?? 0, root))
  }
  const rest = [...data, ...Array<number>(count).fill(0)]
  for (let i = 0; i < data.length; i++) {
    const lead = rest[i]!
    generator.forEach((part, at) => (rest[i + at]! ^= multiply(part, lead)))
  }
  return rest.slice(data.length)
}

function codewords(bytes: Uint8Array, version: number): number[] {
  const [all, extra, blocks] = versions[version - 1]!
  const room = all - extra * blocks
  const stream =
    '0100' +
    bytes.length.toString(2).padStart(version > 9 ? 16 : 8, '0') +
    Array.from(bytes, (byte) => byte.toString(2).padStart(8, '0')).join('') +
    '0000'
  const data = (stream.slice(0, room * 8).match(/.{1,8}/g) ?? []).map((part) =>
    parseInt(part.padEnd(8, '0'), 2),
  )
  for (let pad = 0xec; data.length < room; pad ^= 0xec ^ 0x11) data.push(pad)

  const short = Math.floor(room / blocks)
  const shortBlocks = blocks - (room % blocks)
  const parts = Array.from({ length: blocks }, (_, i) => {
    const start = i * short + Math.max(0, i - shortBlocks)
    return data.slice(start, start + short + (i >= shortBlocks ? 1 : 0))
  })
  const corrections = parts.map((part) => correction(part, extra))
  const woven = (rows: number[][], length: number) =>
    Array.from({ length }, (_, i) => rows.map((row) => row[i])).flat()
  return [...woven(parts, short + 1), ...woven(corrections, extra)].filter((word) => word !== undefined)
}

/** The dark and light modules of a QR code, row by row. */
export function qrCode(text: string): boolean[][] {
  const bytes = new TextEncoder().encode(text)
  if (bytes.length > MOST_BYTES) throw new Error(`Too long for a QR code: ${text}`)
  const version =
    versions.findIndex(([all, extra, blocks], i) => all - extra * blocks >= bytes.length + (i >= 9 ? 3 : 2)) +
    1
  const size = 17 + version * 4
  const cells: (boolean | undefined)[][] = Array.from({ length: size }, () => Array(size).fill(undefined))
  const set = (row: number, column: number, dark: boolean) => {
    if (row >= 0 && column >= 0 && row < size && column < size) cells[row]![column] = dark
  }
  const square = (row: number, column: number, reach: number, isDark: (ring: number) => boolean) => {
    for (let y = -reach; y <= reach; y++) {
      for (let x = -reach; x <= reach; x++)
        set(row + y, column + x, isDark(Math.max(Math.abs(x), Math.abs(y))))
    }
  }

  for (const [row, column] of [
    [3, 3],
    [3, size - 4],
    [size - 4, 3],
  ] as const) {
    square(row, column, 4, (ring) => ring !== 2 && ring !== 4)
  }
  const last = size - 7
  const stops = version === 1 ? [] : version < 7 ? [6, last] : [6, (6 + last) / 2, last]
  const crossings = stops.flatMap((row) => stops.map((column) => [row, column] as const))
  for (const [row, column] of crossings.filter(([row, column]) => cells[row]![column] === undefined)) {
    square(row, column, 2, (ring) => ring !== 1)
  }
  for (let i = 8; i < size - 8; i++) {
    set(6, i, i % 2 === 0)
    set(i, 6, i % 2 === 0)
  }

  // Stands for level M and mask 0.
  const format = 0x5412
  for (let i = 0; i < 15; i++) {
    const dark = ((format >> i) & 1) === 1
    set(i < 6 ? i : i < 8 ? i + 1 : size - 15 + i, 8, dark)
    set(8, i < 8 ? size - 1 - i : i < 9 ? 7 : 14 - i, dark)
  }
  set(size - 8, 8, true)
  if (version >= 7) {
    const bits = (version << 12) | remainder(version << 12, 0x1f25)
    for (let i = 0; i < 18; i++) {
      const dark = ((bits >> i) & 1) === 1
      set(Math.floor(i / 3), size - 11 + (i % 3), dark)
      set(size - 11 + (i % 3), Math.floor(i / 3), dark)
    }
  }

  const stream = codewords(bytes, version)
    .map((word) => word.toString(2).padStart(8, '0'))
    .join('')
  let at = 0
  for (let right = size - 1, up = true; right > 0; right -= 2, up = !up) {
    if (right === 6) right = 5
    for (let i = 0; i < size; i++) {
      const row = up ? size - 1 - i : i
      for (const column of [right, right - 1]) {
        if (cells[row]![column] !== undefined) continue
        set(row, column, (stream[at++] === '1') !== ((row + column) % 2 === 0))
      }
    }
  }
  return cells.map((row) => row.map(Boolean))
}
