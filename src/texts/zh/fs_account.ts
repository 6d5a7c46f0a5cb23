export { default } from './seckill_account'
