/**
 * Chinese texts that live pages share; `one_view` equals `text_haveLook` because Chinese has no
 * separate singular here.
 */
export default {
  dialog: {
    title: '提示',
    edit: '编辑',
    confirm: '确认',
    cancel: '取消',
  },
  room: {
    text_wantLook: '人想看',
    text_haveLook: '人观看',
    one_view: '人观看',
  },
  goods: {
    stock: '库存',
    sold: '已售',
    add: '添加商品',
    none: '暂无商品',
    done: '完成',
  },
}
