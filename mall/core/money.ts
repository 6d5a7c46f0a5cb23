/** Inside the mall money is whole cents; on the wire it is text with two decimals. */

export function yuan(cents: number): string {
  return (cents / 100).toFixed(2)
}

/** The cents of an amount in yuan, as forms ("12.50") and the sample data (19.9) name it; NaN when it is none. */
export function cents(text: string | number): number {
  const value = String(text).trim()
  return /^\d{1,10}(\.\d{1,2})?$/.test(value) ? Math.round(Number(value) * 100) : NaN
}

export const sum = (numbers: number[]): number => numbers.reduce((total, number) => total + number, 0)

/** A share of an amount, in whole cents. */
export function percentOf(amount: number, percent: number): number {
  return Math.round((amount * percent) / 100)
}

/** Splits an amount over parts by their weight; the parts add up to the amount exactly. */
export function share(amount: number, weights: number[]): number[] {
  let weightLeft = sum(weights)
  let left = amount
  return weights.map((weight) => {
    const part = weightLeft > 0 ? Math.round((left * weight) / weightLeft) : 0
    weightLeft -= weight
    left -= part
    return part
  })
}
