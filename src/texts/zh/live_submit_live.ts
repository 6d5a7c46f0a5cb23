import plan from './live_start_live'

/**
 * The spread comes first, so the entries below it win.
 */
export default {
  submit_live: {
    ...plan.start_live,
    text_appointmentTimeInfo: '请选择开播时间',
    button_apply: '立即申请',
  },
}
