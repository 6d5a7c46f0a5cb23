/*
 * Sweeps the pages at indexes 7, 15, 23 and so on.
 */
import { sweep } from './run'

sweep(8)
