/*
 * Sweeps the pages at indexes 2, 10, 18 and so on.
 */
import { sweep } from './run'

sweep(3)
