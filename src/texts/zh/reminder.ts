/**
 * Chinese consent texts; `tips` to `tips3` read in order as one sentence with both agreements.
 */
export default {
  reminder: {
    page_title: '温馨提示',
    yes: '同意',
    refuse: '不同意并退出',
    tips: '点击同意即表示您已阅读并同意',
    tips1: '《用户协议》',
    tips2: '和',
    tips3: '《隐私协议》',
    user_protocol: '用户协议',
    privacy_protocol: '隐私协议',
    no_user_protocol: '暂无用户协议',
    no_privacy_protocol: '暂无隐私协议',
  },
}
