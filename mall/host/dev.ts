import { createMall } from '../app'
import { nodeSurroundings } from './start'

/** The mall of the development server; it restarts when its code changes. */
export const { fetch, subjects } = createMall(nodeSurroundings)
