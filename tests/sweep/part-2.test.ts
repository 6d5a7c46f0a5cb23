/*
 * Sweeps the pages at indexes 1, 9, 17 and so on.
 */
import { sweep } from './run'

sweep(2)
