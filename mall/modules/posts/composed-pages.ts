import type { ComposedPage } from '../../composed/composer'

export const postsHome: ComposedPage = (write) => ({
  title: write.say('同城', 'Local'),
  color: '#000000',
  bgcolor: '#ffffff',
  parts: [
    [
      write.widget(
        'shopPublishList',
        {},
        { x_outerpadding: 12, innerpadding: 12, innermargin: 8, border_radius: 12, insidecolor: '#fff' },
      ),
    ],
  ],
})
