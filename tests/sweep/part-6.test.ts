/*
 * Sweeps the pages at indexes 5, 13, 21 and so on.
 */
import { sweep } from './run'

sweep(6)
