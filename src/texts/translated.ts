/**
 * Keeps the keys, turns texts into `string` and descends into groups.
 */
export type Translated<T> = { [K in keyof T]: T[K] extends string ? string : Translated<T[K]> }
