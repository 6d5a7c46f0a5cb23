/**
 * Chinese wording for booking a service: store, time and technician, with messages for a choice
 * not made and for no free slot.
 */
export default {
  ser_reserve: {
    title: '预约服务',
    reserve_store: '预约门店',
    store_tip: '请选择门店',
    reserve_time: '预约时间',
    date_tip: '请选择日期时间',
    servicer: '服务技师',
    reserve_now: '立即预约',
    pls_select_reserve_time: '请选择预约时间',
    pls_select_service_man: '请选择服务技师',
    no_date: '暂无预约时间',
    no_service_man: '该时段暂无空闲技师',
  },
}
