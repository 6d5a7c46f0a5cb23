/*
 * Has the four sign-in and password pages swept without a user; satisfies checks the table against
 * SweepCases and keeps its exact keys.
 */
import type { SweepCases } from '../kit/sweep-cases'

const guest = { signedIn: false }

export default {
  '/pages-other/pages/account/phone-login/phone-login': guest,
  '/pages-other/pages/account/pwd-login/pwd-login': guest,
  '/pages-other/pages/account/register/register': guest,
  '/pages-other/pages/account/forget/forget': guest,
} satisfies SweepCases
