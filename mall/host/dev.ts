import { createMall } from '../app'
import { nodeSurroundings } from './start'

/** The mall that stands beside the app while one works on it; a change of its code opens a fresh one. */
export const { fetch } = createMall(nodeSurroundings)
