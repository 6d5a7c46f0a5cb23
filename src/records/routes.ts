/**
 * Every route of the mall with the `data` that it answers. The app and the sample mall share it. Each file of
 * this folder adds its own routes with `declare module './routes'`.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Routes {}

export type RouteName = keyof Routes

/** The routes that answer `T`: what a family of screens lets its members choose from. */
export type RouteFor<T> = { [R in RouteName]: Routes[R] extends T ? R : never }[RouteName]
