export default {
  goods: {
    stock: '库存',
    sold: '已售',
  },
}
