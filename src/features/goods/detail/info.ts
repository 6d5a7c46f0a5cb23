/** The question for the shop's own goods: asked before the app is there when a link leads to them. */
export const goodsInfo = {
  route: 'app.goods/goods/goods_info',
  params: (id: string, invite_code: string) => ({ id, from: 'detail', invite_code }),
} as const
