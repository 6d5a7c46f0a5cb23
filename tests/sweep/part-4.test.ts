/*
 * Sweeps the pages at indexes 3, 11, 19 and so on.
 */
import { sweep } from './run'

sweep(4)
