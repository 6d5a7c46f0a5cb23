/**
 * Chinese texts for picking a city by search, history or first letter.
 */
export default {
  city: {
    page_title: '城市列表',
    placeholder: '搜索城市中文名或者拼音',
    current_city: '当前城市：',
    current_area: '切换区县',
    area_all: '全城',
    history_title: '最近选择',
    no_service: '该城市暂未开通服务',
    no_city: '没有找到这个城市',
    index: '按首字母查找',
  },
}
