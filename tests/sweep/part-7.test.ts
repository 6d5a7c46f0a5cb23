/*
 * Sweeps the pages at indexes 6, 14, 22 and so on.
 */
import { sweep } from './run'

sweep(7)
