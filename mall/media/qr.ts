import { encode } from 'uqr'

/** The most that a QR code holds at error correction level M. */
export const MOST_BYTES = 2331

/** The modules of a QR code, row by row, without a border; `true` is dark. */
export const qrCode = (text: string): boolean[][] => encode(text, { ecc: 'M', border: 0 }).data
