/*
 * Serves the sample mall through a single `fetch` function. A request goes to `foreign.answer`
 * first, which is handed the Hono app as a callback. Inside, POST `/commonapi` answers several
 * calls in one reply, and other POST paths are taken as the name of a mall route.
 */
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import type { ApiReply, CommonApiCall } from '@/records/reply'
import { assemble } from './assemble'
import type { Context, MallModule } from './context'
import { type Form, readForm } from './core/form'
import { Mall, readJson } from './core/mall'
import * as allModules from './modules'
import type { Surroundings } from './surroundings'

export interface MallApp {
  mall: Mall
  /** The base services; `subjects.use(module)` gives those of a module. */
  subjects: Context
  fetch(request: Request): Promise<Response>
}

/** A fresh sample mall. It uses only `Request` and `Response`, so it runs in Node.js and in a browser. */
export function createMall(
  surroundings: Surroundings,
  modules: MallModule[] = Object.values(allModules),
): MallApp {
  const mall = new Mall()
  const web = new Hono()
  const allowAll = cors()
  web.use((c, next) => (c.req.path === '/office' ? next() : allowAll(c, next)))
  const subjects = assemble(mall, web, surroundings, modules)

  web.post('/commonapi', async (c) => {
    const form = readForm(await c.req.text())
    const calls = readJson(String(form.route)) as CommonApiCall[] | undefined
    const data: Record<string, ApiReply> = {}
    // The calls run one after another, so a later one sees what an earlier one changed. Two calls
    // of one name leave only the last reply, and anything but an array gives empty `data`.
    for (const call of Array.isArray(calls) ? calls : []) {
      data[call.name] = await mall.answer(
        call.route,
        { ...form, ...(call.params as Form) },
        origin(c.req.url),
      )
    }
    return c.json({ errcode: 0, message: '', data })
  })
  web.post('/*', async (c) => {
    const route = new URL(c.req.url).pathname.slice(1)
    return c.json(await mall.answer(route, readForm(await c.req.text()), origin(c.req.url)))
  })
  web.onError((error, c) => {
    console.error(error)
    return c.text('The sample mall failed', 500)
  })
  const { foreign } = subjects
  return { mall, subjects, fetch: (request) => foreign.answer(request, async (asked) => web.fetch(asked)) }
}

function origin(url: string): string {
  return new URL(url).origin
}
