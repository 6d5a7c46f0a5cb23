/**
 * Chinese texts for the followed hosts, including an empty list.
 */
export default {
  hosts: {
    page_title: '我的关注',
    button_follow_no: '关注',
    button_follow_yes: '已关注',
    confirm_unfollow: '确定要取消关注？',
    text_follow_anchor_no: '您目前没有关注的主播',
    button_follow: '快去关注',
  },
}
