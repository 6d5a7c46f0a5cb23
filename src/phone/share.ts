import { attempt, no, type Answer } from './answer'
import { clipboard } from './clipboard'
import { asFile, files, shareWithApps } from './files'

export type ShareProvider = 'weixin' | 'qq' | 'sinaweibo'

export interface ShareContent {
  provider: ShareProvider
  /** Where in WeChat it goes: to a friend or into the moments. */
  scene?: 'session' | 'timeline'
  /** 0 a link with title, summary and picture, 1 text, 2 a picture alone, or the link when it cannot be read. */
  kind: 0 | 1 | 2
  link: string
  title: string
  summary: string
  picture: string
}

export interface Share {
  providers(): ShareProvider[]
  /** `way` tells what happened where the browser cannot share: the link was copied or the picture saved. */
  send(content: ShareContent): Promise<Answer<{ way: 'shared' | 'copied' | 'saved' }>>
}

export const share: Share = {
  providers: () => ['weixin', 'qq', 'sinaweibo'],

  send: ({ kind, link, title, summary, picture }) =>
    attempt(async () => {
      if (kind === 2) {
        const got = picture ? await files.download(picture) : no('missing')
        if (got.ok) return sendPicture(got.file)
        if (!link) return got
      }
      const content = { title, text: summary || title, ...(link && { url: link }) }
      if (await shareWithApps(content)) return { ok: true, way: 'shared' }
      const copied = await clipboard.write(link || content.text)
      return copied.ok ? { ok: true, way: 'copied' } : copied
    }),
}

async function sendPicture(picture: Blob): Promise<Answer<{ way: 'shared' | 'saved' }>> {
  const file = await asFile(picture)
  if (await shareWithApps({ files: [file] })) return { ok: true, way: 'shared' }
  const saved = await files.saveToAlbum(file)
  return saved.ok ? { ok: true, way: 'saved' } : saved
}
