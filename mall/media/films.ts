/*
 * Names the films by path and serves them from the surroundings, whole or in part. The route reads
 * the complete film into memory first and then cuts out the requested range.
 */
import type { Hono } from 'hono'
import type { Surroundings } from '../surroundings'

/** The path of a film in this folder. */
export const filmPath = (name: string) => `/pictures/film/${name}.webm`

/** A turning shoe, three seconds long. */
export const SHOE_FILM = filmPath('shoe')

/** Supports range requests, which players send when seeking. */
export function filmRoutes(web: Hono, surroundings: Surroundings): void {
  web.get('/pictures/film/:file{[\\w-]+\\.webm}', async (c) => {
    // Surroundings without films and a failed read both end as undefined, and so as a 404.
    const found = await surroundings.film?.(c.req.param('file')).catch(() => undefined)
    if (!found) return c.notFound()
    const film = new Uint8Array(found)
    const headers = {
      'content-type': 'video/webm',
      'accept-ranges': 'bytes',
      'cache-control': 'max-age=86400',
    }
    // Other forms, such as `bytes=-500` or several ranges, do not match and get the whole film.
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('range') ?? '') ?? []
    if (!from) return c.body(film, 200, headers)
    // For 1000 bytes, `bytes=200-` becomes 200 to 999, since the end is inclusive and capped. A
    // start of 1000 lies past the end and gets 416.
    const [start, end] = [Number(from), Math.min(Number(to || film.length), film.length - 1)]
    if (start > end) return c.body(null, 416, { 'content-range': `bytes */${film.length}` })
    const range = `bytes ${start}-${end}/${film.length}`
    return c.body(film.slice(start, end + 1), 206, { ...headers, 'content-range': range })
  })
}
