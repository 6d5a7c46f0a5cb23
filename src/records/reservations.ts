import type { Flag, Id, PagedList } from './reply'

export interface ReserveSlot {
  /** As shown, such as "10:00". */
  begin: string
  end: string
  /** Sent back with the booking. */
  begin_time: number | string
  end_time: number | string
  /** The values are the technicians who are free; the keys mean nothing. */
  service_man_id?: Record<string, Id> | Id[]
}

export interface ReserveDay {
  date: string
  time?: ReserveSlot[]
}

export interface ServiceMan {
  id: Id
  name: string
  avatar?: string
}

/** What can be booked at one store: the first of `stores`, unless the request names another. */
export interface ReserveData {
  stores?: { id: Id; name: string }[]
  days?: ReserveDay[]
  service_man?: ServiceMan[]
  /** Why there is no day. */
  data?: { message?: string }
}

export interface ServiceReservation {
  id: Id
  /** 2 = the visit is over and can be rated. */
  status: number | string
  status_name: string
  service_begin_time: string
  service_end_time: string
  service_man_name: string
  /** 0 = counted in uses; any other service runs until a date. */
  service_type?: number | string
  service_left_time?: number | string
  service_period_end_time?: string
  is_comment?: Flag
  btn_cancel?: Flag
}

export interface MyReservation {
  /** The bought service: the line of a service order, or a service of a package order. */
  source_id: Id
  /** Above 0 when the service belongs to a package. */
  parent_goods_id?: Id
  goods_name: string
  goods_image?: string
  status_name?: string
  btn_cancel?: Flag
  service_reserve_time: string
  service_man_name: string
}

declare module './routes' {
  interface Routes {
    'app.service_reservation/reservation/reserve_data': ReserveData
    'app.service_reservation/reservation/reserve': object
    'app.service_reservation/reservation/log': { data: PagedList<ServiceReservation> }
    'app.service_reservation/reservation/cancel': object
    'app.service_reservation/reservation/comment_check': { is_comment?: Flag | boolean }
    'app.service_reservation/reservation/comment': object
    'app.service_reservation/reservation/my_service_reservation': { data: PagedList<MyReservation> }
  }

  interface SentFields {
    'app.service_reservation/reservation/reserve_data': 'id' | 'module' | 'store_id' | 'lat' | 'lng'
    'app.service_reservation/reservation/reserve':
      'id' | 'module' | 'store_id' | 'date' | 'time' | 'time_begin' | 'time_end' | 'service_man_id'
    'app.service_reservation/reservation/log': 'id' | 'reservation_id' | 'module'
    'app.service_reservation/reservation/cancel': 'id'
    'app.service_reservation/reservation/comment_check': 'id'
    'app.service_reservation/reservation/comment': 'id' | 'memo' | 'score'
  }
}
