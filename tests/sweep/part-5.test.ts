/*
 * Sweeps the pages at indexes 4, 12, 20 and so on.
 */
import { sweep } from './run'

sweep(5)
