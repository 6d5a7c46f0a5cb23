import type { Flag, Id } from './reply'

export interface CityRecord {
  id: Id
  name: string
  /** A city without it is served. */
  is_service?: Flag
}

export interface DistrictRecord {
  id: Id
  name: string
}

/** A place near the phone's position. */
export interface NearPlaceRecord {
  title: string
  address: string
  region_id: Id
  city_id: Id
  province_id: Id
  /** The city's name. */
  city: string
  lat?: number
  lng?: number
}

/** A result of the place search. */
export interface FoundPlace {
  title: string
  address: string
  lat: number
  lng: number
  /** With its unit. */
  distance?: string
}

declare module './routes' {
  interface Routes {
    /** The cities by index letter, and the letters of the index bar. */
    'app.city/city/city_list': { city_list?: Record<string, CityRecord[]>; city_list_key?: string[] }
    'app.city/city/search_city': { city_list?: CityRecord[] }
    'app.city/city/search_area': { city_list?: DistrictRecord[] }
    'app.city/city/get_city_center': { city_info?: { location?: { lat: number; lng: number } } }
    'app.city/city/get_near_place': { list?: NearPlaceRecord[] }
    'app.city/city/get_city_near_location': { list?: FoundPlace[] }
  }

  interface SentFields {
    'app.city/city/search_city': 'keywords'
    'app.city/city/get_city_center': 'city_name'
    'app.city/city/get_near_place': 'lat' | 'lng' | 'keyword'
    'app.city/city/get_city_near_location': 'city_name' | 'keywords' | 'location_lat' | 'location_lng'
  }
}
