/**
 * Chinese texts for choosing a pickup address, including the states of locating and the details of
 * a store.
 */
export default {
  address_select: {
    page_title: '选择地址',
    current_location: '当前所在城市',
    map: '详细地址',
    getting_location: '定位中',
    getting_location_error: '定位失败',
    area_title: '地区选择',
    address_placeholder: '请输入取货地址',
    search: '搜索',
    none: '没有找到自提门店',
    name: '门店名称',
    contact_mobile: '联系电话',
    detail_address: '详细地址',
    select_current_address: '选择此收货地址',
  },
}
