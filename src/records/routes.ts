/**
 * Every route of the mall with the `data` that it answers. The app and the sample mall share it. Each file of
 * this folder adds its own routes with `declare module './routes'`.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Routes {}

export type RouteName = keyof Routes

/** The names of the fields that a route takes, beside its reply in `Routes`. Without an entry it takes none. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface SentFields {}

/** What every request may carry: the session's fields, the page of a list, and the id of a form that was sent. */
export type UsualField =
  | 'token'
  | 'api_locale'
  | 'country'
  | 'city_id'
  | 'sess_id'
  | 'device'
  | 'client_id'
  | 'sdk_type'
  | 'page'
  | 'form_id'

export type FieldOf<R extends RouteName> = R extends keyof SentFields ? SentFields[R] : never

type Fields<R extends RouteName> = { [F in UsualField | FieldOf<R>]?: unknown }

/**
 * What can be sent to a route. `Sent<R, P>` is `P`, in which a field that the route does not take is `never`:
 * TypeScript itself overlooks such a field in what a function returns, and in a record that was made before.
 */
export type Sent<R extends RouteName, P = Fields<R>> = P & {
  [F in keyof P]: F extends keyof Fields<R> ? unknown : never
}

/** The routes that answer `T`: what a family of screens lets its members choose from. */
export type RouteFor<T> = { [R in RouteName]: Routes[R] extends T ? R : never }[RouteName]

type TakesAnyKey<T> = T extends readonly unknown[]
  ? never
  : T extends object
    ? `${number}` extends `${keyof T & (string | number)}`
      ? true
      : never
    : never

/** The names of all fields in `T`, however deep, that hold a record with any keys. */
export type KeyedFields<T, Depth extends 1[] = []> = Depth['length'] extends 12
  ? never
  : T extends readonly (infer Item)[]
    ? KeyedFields<Item, [...Depth, 1]>
    : T extends object
      ? {
          [F in keyof T]-?:
            | (string extends F ? never : true extends TakesAnyKey<T[F]> ? F & string : never)
            | KeyedFields<T[F], [...Depth, 1]>
        }[keyof T]
      : never
