/**
 * Chinese texts for inviting friends; `condition_info` needs both `score` and `point` when it is
 * filled.
 */
export default {
  invite: {
    page_title: '邀请有礼',
    invite_condition: '获得条件',
    condition_info: '邀请好友注册即可获得:score积分,:point信用分',
    invite_num: '已邀人数',
    people: '人',
    download: '下载图片',
    save_success: '保存成功',
    save_fail: '保存失败，请重试',
    qrcode: '邀请二维码',
    share_title: '邀请有礼',
    share_desc: '广邀好友，共享福利',
  },
}
