/**
 * Chinese texts for the anchor space, from starting a broadcast to saving a picture.
 */
export default {
  index: {
    page_title: '主播空间',
    live_code: '开播码',
    watch_live_history: '看回放',
    play: '开播',
    no_data: '暂无数据',
    live_code_not_exist: '开播码不存在',
    save_photo: '保存图片',
    confirm_save_photo: '确认保存图片吗',
    photo_save_success: '图片保存成功',
  },
}
