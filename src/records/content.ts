import type { Id, PagedList, RouteConfig } from './reply'

export interface BannerRecord {
  banner_src: string
  route_config: RouteConfig
}

/** A block of topic pictures, row by row. */
export interface ZtTemplate {
  /** "" for a block without a title. */
  name: string
  img_data: { image: string; route_config: RouteConfig }[][]
  /** For each row: the height of a picture as a multiple of its width. */
  max_height_image?: { ratio: number }[]
}

/** The categories of a module. */
export interface CategoryTree {
  /** By category id. */
  db?: Record<string, { _name?: string; image?: string } | undefined>
  /** The ids of the top categories, each with the ids of its sub-categories as keys. */
  st?: Record<string, Record<string, unknown> | []>
}

/** The sub-categories beside the one asked for, and their parent. */
export interface SiblingCategories {
  sub_cate: { id: Id; name: string }[]
  cate?: { id: Id; name: string }
}

interface MenuRecord {
  name: string
  menu_src: string
  route_config: RouteConfig
}

export interface NoticeRecord {
  id: Id
  name: string
}

declare module './routes' {
  interface Routes {
    'app.index/index/banner_list': { banner_list: BannerRecord[] }
    'app.index/index/menu_list': { menu_list: MenuRecord[] }
    'app.index/index/notice_list': { notice_list: PagedList<NoticeRecord> }
    'app.index/index/zt_list': { zt_template_list: ZtTemplate[] }
  }

  interface SentFields {
    'app.index/index/banner_list': 'type'
    'app.index/index/zt_list': 'type'
  }
}
