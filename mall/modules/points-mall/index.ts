import { defineModule } from '../../context'
import { svg } from '../../media/drawing'
import { empty, icon, scene } from '../../media/motifs'
import { addLinks } from './links'

declare module '../../catalogue/catalogue' {
  interface Sources {
    score: true
  }
}

/** Goods, lucky draws and transfers paid with points. */
export default defineModule({
  install({ catalogue, links, settings, pictures }) {
    settings.appModules.push('app_score')
    pictures.add({
      'score/bg.png': scene('violet', 750, 1334),
      'score/caidai.png': icon('🎊'),
      'score/circle.png': async () =>
        svg(
          600,
          600,
          '<circle cx="300" cy="300" r="286" fill="#ffd36b" stroke="#fc8b01" stroke-width="26"/>',
        ),
      'score/error.png': empty('😅'),
    })
    catalogue.addSource('score', {
      page: '/pages-account/pages/score_mall/goods/goods_detail',
      skuFields: (sku) => ({ score: sku.score ?? 0 }),
    })
    addLinks(links)
  },
})
