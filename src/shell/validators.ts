/** `code` is the dialling code: numbers abroad have many forms. */
export function checkPhone(text: string, code = ''): boolean {
  return (code === '' || code === '86' ? /^1\d{10}$/ : /^\d{5,15}$/).test(text)
}

/** Letters, digits, "-", "+" and "_", in parts that single signs join. */
export function checkEmail(text: string): boolean {
  return /^[\w+-]+([.|][\w+-]+)*@[a-z\d+-]+([._|][a-z\d+-]+)*\.[a-z]{2,}$/i.test(text)
}

/** True when something other than white space was typed. */
export function isEmpty(value: unknown): boolean {
  return String(value ?? '').replace(/\s/g, '') !== ''
}

/** Two decimals, with "," between groups of three digits. */
export function price(value: number | string): string {
  const [whole = '0', decimals = '00'] = Number(value).toFixed(2).split('.')
  return `${whole.replace(/\B(?=(\d{3})+$)/g, ',')}.${decimals}`
}
