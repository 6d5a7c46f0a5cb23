import { defineModule } from '../../context'
import { marker } from '../../media/motifs'
import { addLinks } from './links'
import { takeoutRoutes } from './routes'

/** Meals delivered from nearby stores. */
export default defineModule({
  install(context) {
    const { links, pictures } = context
    takeoutRoutes(context)
    pictures.add({
      'takeout/map/user_mark.png': marker('🏠', '#3f83f8'),
      'takeout/map/store_mark.png': marker('🏪', '#fc8b01'),
      'takeout/map/deliver_mark.png': marker('🛵', '#03c7a7'),
    })
    addLinks(links)
  },
})
