/*
 * Sweeps the pages at indexes 0, 8, 16 and so on.
 */
import { sweep } from './run'

sweep(1)
