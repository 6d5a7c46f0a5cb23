import type { Id, PagedList } from './reply'

/** What somebody has posted in the classifieds, as lists show it. */
export interface PublishPost {
  id: Id
  title: string
  user?: { avatar: string; username: string }
  /** HTML of its writer. */
  description: string
  all_phone?: string[]
  /** Small and large pictures. */
  new_gallery?: { sm: string; lg: string }[]
}

declare module './routes' {
  interface Routes {
    'app.publish_index/publish_index/index': { page_title: string; data: PagedList<PublishPost> }
  }
}
