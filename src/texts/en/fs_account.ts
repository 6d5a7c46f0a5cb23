/*
 * Reuses the `seckill_account` table under a second name; an edit there changes both.
 */
import en from './seckill_account'

export default en

declare module '@/texts' {
  interface Texts {
    fs_account: typeof en
  }
}
