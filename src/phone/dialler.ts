import { no, type Answer } from './answer'
import { leaveUnasked } from './leave'

export interface Dialler {
  call(number: string): Answer
}

export const dialler: Dialler = {
  call(number) {
    // Signs such as * and # would make it a command to the phone.
    const digits = number.replace(/(?!^\+)[^\d,]/g, '')
    if (!/\d/.test(digits)) return no('failed', 'No number')
    leaveUnasked(() => (location.href = `tel:${digits}`))
    return { ok: true }
  },
}
