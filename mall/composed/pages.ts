import { html } from 'hono/html'
import type { DiyComponent, DiyGoodsList, DiyPageReply } from '@/records/page-builder'
import type { RouteFor } from '@/records/routes'
import type { Catalogue, Source } from '../catalogue/catalogue'
import type { Call, Mall } from '../core/mall'
import { button, type OfficeSection } from '../core/office'
import { Composer } from './composer'
import type { Links } from './links'
import { goodsList, type OwnFields } from './lists'

/** A page, part by part. */
export type ComposedPage = (
  write: Composer,
  links: Links,
) => {
  title: string
  color?: string
  bgcolor?: string
  parts: DiyComponent[][]
}

/** The pages that the mall composes for the app. Without them the app shows its own home and user centre. */
export class ComposedPages {
  offered = true
  /** The pages that the app opens by id. */
  readonly custom = new Map<number, ComposedPage>()

  constructor(
    private mall: Mall,
    private catalogue: Catalogue,
    private links: Links,
  ) {}

  serve(route: RouteFor<DiyPageReply>, page: ComposedPage): void {
    this.mall.on(route, (call) => this.part(call, page))
  }

  /** Answers the goods list widgets of a source. */
  serveGoods(route: RouteFor<DiyGoodsList>, source: Source, own?: OwnFields): void {
    this.mall.on(route, (call) => goodsList(call, this.catalogue, source, own))
  }

  /** One part of a page; past the last one there is nothing more. */
  part(call: Call, page: ComposedPage, id = 0): DiyPageReply {
    const {
      title,
      parts,
      color = '#000000',
      bgcolor = '#ffffff',
    } = page(new Composer(call, this.catalogue), this.links)
    const number = call.page()
    return {
      id,
      title,
      color,
      bgcolor,
      diy_page: { components: parts[number - 1] ?? [], id_increment: parts.flat().length },
      page: { page: number, total_page: parts.length },
    }
  }
}

export function composedSection(pages: ComposedPages): OfficeSection {
  return {
    title: 'Composed pages',
    render: () =>
      html`<p>
          ${pages.offered ? 'The mall composes the home and the user centre' : 'The app shows its own'}
        </p>
        ${button('composed', pages.offered ? 'Take them away' : 'Offer them again')}`,
    actions: {
      composed: () => {
        pages.offered = !pages.offered
      },
    },
  }
}
