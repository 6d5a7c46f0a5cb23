import type { Flag, Id, PagedList } from './reply'

/** Only `published` posts are shown to others. */
export const POST_STATUS = { published: 1, pulledOff: 0, inReview: -1, refused: -2 } as const

export interface Publisher {
  avatar: string
  username: string
}

interface PostHead {
  id: Id
  title: string
  /** The main picture. */
  image?: string
  created_date?: string
}

/** What somebody has posted in the classifieds, as lists show it. */
export interface PublishPost extends PostHead {
  user?: Publisher
  /** HTML of its writer. */
  description: string
  all_phone?: string[]
  /** Small and large pictures. */
  new_gallery?: { sm: string; lg: string }[]
}

export interface OwnPost extends PostHead {
  status?: number
  /** Why it was refused. */
  memo?: string
}

export interface PublishPlace {
  region_id?: Id
  province_id?: Id
  city_id?: Id
  city_name?: string
  /** The name of the place. */
  area: string
  lat: number | string
  lng: number | string
  /** The position of the field that asked for it. */
  index?: number | string
}

interface NamedValue<T = string> {
  name: string
  value: T
}

export interface PostDetail extends PostHead {
  status: number
  status_str: string
  /** Plain text. */
  description: string
  gallery?: string[]
  tags?: string[]
  /** Labels that the mall gives. */
  recommend_data?: string[]
  template?: NamedValue[]
  template_location?: NamedValue<PublishPlace>[]
  is_sign_up: Flag
  /** The viewer is the publisher. */
  blong_user: Flag
}

/** A field that a category defines. It goes back to the mall with whatever further keys it has. */
export interface PublishField {
  name_show: string
  /** `input`, `location` or `select`; any other shows its label alone. */
  type: string
  select_value?: string[]
  value?: string | PublishPlace
}

export interface PublishCategory {
  id: Id
  name: string
  /** 0 for a top category. */
  pid: Id
  template?: PublishField[]
  sub_cate?: PublishCategory[]
}

/** The publisher names it, the applicant fills it in. */
export interface SignUpField {
  name: string
  value?: string
}

interface SignUpEntry {
  sign_up: SignUpField[]
}

/** A post as its form holds it. */
export interface PostDraft {
  publishCity: { area: string; city?: { id: Id; name: string } }
  title: string
  image: string
  description: string
  gallery: string[]
  /** Separated by commas. */
  tags: string
  is_sign_up: Flag
  /** The publisher's own rows. */
  defined_template: (NamedValue & { defined: 1 })[]
  sign_up_template: SignUpField[]
}

declare module './routes' {
  interface Routes {
    'app.publish_index/publish_index/index': { page_title: string; data: PagedList<PublishPost> }
    'app.publish_index/publish_index/detail': { data: PostDetail }
    'app.publish_index/publish_index/get_publish_user': { data: Publisher }
    'app.publish_cate/publish_cate/index': { data: PublishCategory[] }
    /** Errcode -1: the user has to bind a mobile number first. */
    'app.publish/publish/publish_check': object
    'app.publish/publish/data': { data: Partial<PostDraft>; classify?: PublishCategory }
    'app.publish/publish/publish_save': { id: Id }
    'app.publish/publish/publish_list': { data: PagedList<OwnPost> }
    'app.publish/publish/update_status': object
    'app.publish/publish/delete': object
    'app.publish/sign_up/sign_up_check': object
    'app.publish/sign_up/sign_up_form': { data: SignUpField[] }
    'app.publish/sign_up/sign_up_form_save': object
    'app.publish/sign_up/sign_up_list': { data: PagedList<SignUpEntry> }
  }

  interface SentFields {
    'app.publish_index/publish_index/index': 'category_id' | 'sub_category_id' | 'user_id' | 'limit'
    'app.publish_index/publish_index/detail': 'id'
    'app.publish_index/publish_index/get_publish_user': 'publish_user_id'
    'app.publish/publish/data': 'id'
    'app.publish/publish/publish_save':
      | 'id'
      | 'category_id'
      | 'sub_category_id'
      | 'publish_city_id'
      | 'title'
      | 'image'
      | 'description'
      | 'gallery'
      | 'tags'
      | 'template'
      | 'defined_template'
      | 'is_sign_up'
      | 'sign_up_template'
    'app.publish/publish/publish_list': 'nav_type'
    'app.publish/publish/update_status': 'id' | 'status'
    'app.publish/publish/delete': 'id'
    'app.publish/sign_up/sign_up_check': 'publish_id'
    'app.publish/sign_up/sign_up_form': 'publish_id'
    'app.publish/sign_up/sign_up_form_save': 'publish_id' | 'sign_form'
    'app.publish/sign_up/sign_up_list': 'publish_id'
  }
}
