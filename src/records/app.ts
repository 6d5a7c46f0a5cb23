/*
 * Types the replies of app-wide routes: start-up settings, the region tree, code checks, image
 * upload, city lookup and the batch call. The declarations merge into `Routes` and `SentFields` of
 * './routes', where one route name keys both its reply and the fields sent with it.
 */
import type { ApiReply, Flag, Id } from './reply'

export interface AppInfo {
  auth_token_name: string
  country: string
  currency: string
  global: Flag | boolean
  scheme: string
  app_modules: string[]
  lang_list: { name: string; lang: string }[]
  country_list: { name: string; py: string }[]
  user_reminder?: string
  user_service?: string
  privacy_service?: string
  seller_service?: string
  auth_login_provider?: string
  ios_publishing?: boolean
  wxmp_publishing?: boolean
  invite_config_user?: { invite_code: string; invite_tip: string }
  invite_config_seller?: { invite_code: string; invite_tip: string }
  wx_miniprogram_originid?: string
  platform_custom_service_tel?: string
}

interface AreaRecord {
  name: string
  py: string
}

/** The region tree: records by id, and ids nested country > province > city > region. */
export interface AreaTree {
  db: Record<string, AreaRecord>
  /**
   * A 0 stands where a level has no children: `st[country][province]` may be 0 instead of cities,
   * and `st[country][province][city]` 0 instead of regions, so test for it before going deeper.
   */
  st: Record<string, Record<string, Record<string, Record<string, unknown> | 0> | 0>>
}

export interface CityInfoReply {
  /**
   * `location` may be absent even when `city_info` is there.
   */
  city_info: { status: number; message: string; area: string; location?: { lat: number; lng: number } }
  area: { id: Id; name: string; region_id: Id; region_name: string; pid_province: Id }
}

declare module './routes' {
  // Interfaces merge across files, so a route declared again elsewhere must have the identical
  // type, or compilation fails.
  interface Routes {
    'app.util/init': AppInfo
    'app.util/area_js': { area_js: AreaTree }
    'app.util/scan_code/check_code': { data: { url: string } }
    'app.util/upload/image': { file_url: string }
    'app.city/city/get_city_info_by_latlng': CityInfoReply
    /**
     * Replies are keyed by plain strings, so the type does not tie a reply to its route's own data
     * type.
     */
    commonapi: Record<string, ApiReply>
  }

  interface SentFields {
    /** A JSON list of `CommonApiCall`s. */
    commonapi: 'route'
    'app.util/scan_code/check_code': 'url'
    'app.city/city/get_city_info_by_latlng': 'lat' | 'lng' | 'fail_res'
  }
}
