/*
 * One argument for the choices: the page, configuration, texts and typed state, joined by the
 * members of the checkout's data and machine that they read and call.
 */
import type { PageScope } from '@/shell/page'
import type { CheckoutData } from './checkout-data'
import type { CheckoutMachine } from './checkout-machine'
import type { CheckoutConfig, CheckoutTexts } from './config'
import type { Typed } from './typed'

/** What the choices of one order confirmation share. */
export interface CheckoutHost
  extends
    Pick<CheckoutData, 'groups' | 'units' | 'canCollect' | 'totals' | 'fields' | 'ask'>,
    Pick<CheckoutMachine, 'status' | 'locked' | 'begin' | 'refresh' | 'retry'> {
  page: PageScope
  config: CheckoutConfig
  t: CheckoutTexts
  typed: Typed
}
