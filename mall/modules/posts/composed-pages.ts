/*
 * Builds the home page of the posts from ready-made widgets: a row of links to the top categories,
 * then the list of posts. Names are put in the language of the call each time the page is written.
 */
import type { ComposedPage } from '../../composed/pages'
import { iconPicture } from '../../media/pictures'
import { categoriesUnder } from './categories'

/**
 * Matched by position to the top categories, so order and number have to agree; a sixth category
 * needs a sixth icon here.
 */
const things = ['🏠', '💼', '📦', '🎈', '📣']

export const postsHome: ComposedPage = (write) => ({
  title: write.say('同城', 'Local'),
  color: '#000000',
  bgcolor: '#ffffff',
  parts: [
    [
      write.widget('baseSeparator', {}, { topPadding: 4 }),
      write.widget(
        'shopNav',
        {
          iconlist: categoriesUnder(0).map(({ id, name }, i) => ({
            iconimg: write.picture(iconPicture(things[i]!)),
            iconname: write.call.say(name),
            iconurl: write.link(`/publish/pages/publish_index/publish/publish_list?cate_id=${id}`),
          })),
        },
        { bgColor: '#fff', row: 1, rowNum: 5, iconShape: 'square', fColor: '#444', fsize: 12 },
      ),
      write.widget(
        'shopPublishList',
        {},
        {
          x_outerpadding: 12,
          y_up_outerpadding: 8,
          innerpadding: 12,
          innermargin: 8,
          border_radius: 12,
          insidecolor: '#fff',
        },
      ),
    ],
  ],
})
