import type { Flag, Id } from './reply'

export interface SellerRecord {
  id: Id
  name: string
  logo: string
  gallery: string[]
  credit_level_name: string
  category: string
  collect_status: Flag
  initial_delivery_price: string
}

declare module './routes' {
  interface Routes {
    'app.seller/seller/data': { data: SellerRecord }
  }
}
