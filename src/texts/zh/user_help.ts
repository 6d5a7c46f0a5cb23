/**
 * Chinese wording for members' feedback: the list, an entry with its official reply, and the form.
 */
export default {
  user_help_list: {
    page_title: '反馈列表',
    add_help: '我的反馈',
  },
  user_help_detail: {
    page_title: '会员反馈',
    reply: '官方回复',
  },
  user_help_submit: {
    page_title: '问题反馈',
    title: '问题标题',
    memo: '发生的问题',
    please_input_title: '请输入问题标题',
    please_text_memo: '请输入发生的问题...',
    save: '提交',
  },
}
