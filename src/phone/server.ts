let address = '/'

/** The server that draws maps, finds places and plays what a browser does not have. */
export function setPhoneServer(base: string): void {
  address = base.endsWith('/') ? base : `${base}/`
}

export function serverUrl(path: string, query: Record<string, string> = {}): string {
  const fields = new URLSearchParams(query).toString()
  return address + path + (fields && `?${fields}`)
}
