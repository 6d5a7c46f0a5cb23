/** The request for the shop's own goods; it is preloaded when a link leads to them. */
export const goodsInfo = {
  route: 'app.goods/goods/goods_info',
  params: (id: string, invite_code: string) => ({ id, from: 'detail', invite_code }),
} as const
