import type { Hono } from 'hono'
import { shoeFilm } from './film-data'

export const SHOE_FILM = '/pictures/film/shoe.webm'

/** Players ask for parts of a film when one moves in it. */
export function filmRoutes(web: Hono): void {
  const film = Uint8Array.from(atob(shoeFilm), (char) => char.charCodeAt(0))
  web.get(SHOE_FILM, (c) => {
    const headers = {
      'content-type': 'video/webm',
      'accept-ranges': 'bytes',
      'cache-control': 'max-age=86400',
    }
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('range') ?? '') ?? []
    if (!from) return c.body(film, 200, headers)
    const [start, end] = [Number(from), Math.min(Number(to || film.length), film.length - 1)]
    if (start > end) return c.body(null, 416, { 'content-range': `bytes */${film.length}` })
    const range = `bytes ${start}-${end}/${film.length}`
    return c.body(film.slice(start, end + 1), 206, { ...headers, 'content-range': range })
  })
}
