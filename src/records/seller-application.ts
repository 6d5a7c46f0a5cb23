/*
 * Types the category lookup and the request by which someone applies to become a seller.
 */
import type { Id } from './reply'

/** A channel, or one of its main categories. */
export interface TradeCategory {
  id: Id
  name: string
}

declare module './routes' {
  interface Routes {
    'app.system/system/get_goods_category': { data?: TradeCategory[] }
    'app.seller/seller/tobe_supplier': object
  }

  // The city goes in `cityId`, unlike `province_id` and `region_id`. Sending `city_id` would still
  // compile, because it is one of the usual fields, but it is a different field from the one
  // listed here.
  interface SentFields {
    'app.system/system/get_goods_category': 'channel_id'
    'app.seller/seller/tobe_supplier':
      | 'name'
      | 'category'
      | 'logo'
      | 'gallery'
      | 'company_license'
      | 'country_id'
      | 'province_id'
      | 'cityId'
      | 'region_id'
      | 'contact_name'
      | 'contact_mobile'
      | 'code'
      | 'verify_code'
      | 'contact_email'
      | 'legal_idcard_number'
      | 'username'
      | 'password'
      | 'confirm_password'
      | 'invite_code'
  }
}
