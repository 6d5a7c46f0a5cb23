let address = '/'

/** The server that draws maps and plays what a browser does not have. */
export function setPhoneServer(base: string): void {
  address = base.endsWith('/') ? base : `${base}/`
}

/**
 * Only the sample mall has map tiles and played providers. Its host marks the app's page
 * (`mall/host/sample-mark.ts`); without the mark the phone offers only what a browser really has.
 */
export function hasSampleServices(): boolean {
  return document.querySelector('meta[name="sample-mall"]') !== null
}

export function serverUrl(path: string, query: Record<string, string> = {}): string {
  const fields = new URLSearchParams(query).toString()
  return address + path + (fields && `?${fields}`)
}

/** The address of map tiles in GCJ-02. Only the sample mall draws its own: elsewhere the build names them, or not. */
export const mapTiles = (): string | undefined =>
  hasSampleServices() ? `${serverUrl('tiles')}/{z}/{x}/{y}.svg` : import.meta.env.VITE_MAP_TILES_URL
