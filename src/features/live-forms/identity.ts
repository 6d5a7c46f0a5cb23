export const REAL_NAME = /^[\u4e00-\u9fa5]{2,4}$/

const monthAndDay = '(0\\d|1[0-2])([0-2]\\d|3[01])'
/** The old form of 15 digits, or that of 18 characters. The check digit is left to the mall. */
export const ID_NUMBER = new RegExp(
  `^([1-9]\\d{7}${monthAndDay}\\d{3}|[1-9]\\d{5}[1-9]\\d{3}${monthAndDay}\\d{3}[\\dX])$`,
)
