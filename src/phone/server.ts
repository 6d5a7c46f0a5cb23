let address = '/'

/** The server that draws maps, finds places and plays what a browser does not have. */
export function setPhoneServer(base: string): void {
  address = base.endsWith('/') ? base : `${base}/`
}

/**
 * Only the sample mall has map tiles, a search for places and played providers. Its host marks the app's page
 * (`mall/host/sample-mark.ts`); without the mark the phone offers only what a browser really has.
 */
export function hasSampleServices(): boolean {
  return document.querySelector('meta[name="sample-mall"]') !== null
}

export function serverUrl(path: string, query: Record<string, string> = {}): string {
  const fields = new URLSearchParams(query).toString()
  return address + path + (fields && `?${fields}`)
}
