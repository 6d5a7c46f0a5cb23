/*
 * Checks that counts and amounts which arrive as finished text, such as `1.2w` or `1,299`, reach
 * the screen without being turned into numbers. Each row's fields are written over the replies
 * before the page is opened, and then each expected text must appear.
 */
import { test } from 'vitest'
import type { PagePath } from '@/runtime/url'
import type { Edit } from '../kit/network'
import { openFilled } from '../sweep/open-case'

/** A reply's records with these fields, wherever they lie. */
function rewrite(value: unknown, fields: Record<string, unknown>): void {
  // `null` is an object to `typeof`, so it is sorted out first; plain values end the recursion.
  if (!value || typeof value !== 'object') return
  const record = value as Record<string, unknown>
  // Replaces a field only where the record has it, so no reply gains one.
  for (const name of Object.keys(fields)) if (name in record) record[name] = fields[name]
  for (const inner of Object.values(record)) rewrite(inner, fields)
}

// The balance row sends `1,299.00` and looks for a text that is just `1,299`.
test.each<[PagePath, fields: Record<string, unknown>, shown: (string | RegExp)[]]>([
  [
    '/pages-other/pages/seller/seller_list/seller_list',
    { initial_delivery_price: '20.5', comment_score: '4.85', total_count: '1.2w' },
    [/¥20\.5$/, '4.85', /1\.2w$/],
  ],
  ['/pages-other/pages/seller/seller_detail/seller_detail', { initial_delivery_price: '20' }, [/^¥20起送/]],
  [
    '/pages-other/pages/goods/goods_list/goods_list',
    { sales_num: '1.2w', comment_num: '3,400' },
    ['1.2w', '3,400'],
  ],
  ['/seckill/pages/seckill_index/seckill_index/index', { sale_count: '1.2w' }, [/1\.2w/]],
  ['/prorate/pages/pr_account/pr_account/do_withdraw', { balance_str: '1,299' }, [/^1,299$/]],
  ['/pages-account/pages/account/account_detail/balance', { amount: '1,299.00' }, [/^1,299$/]],
  ['/liveplay/pages/live_my_home/my_home/my_live_list', { stat_watch_total: '1.2w' }, [/^1\.2w人/]],
])('%s shows %j as sent', async (path, fields, shown) => {
  const edit: Edit = (data) => rewrite(data, fields)
  const app = await openFilled(path, ({ answer }) => answer('*', edit))
  for (const text of shown) await app.see(text)
})
