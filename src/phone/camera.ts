import { attempt, no, type Answer } from './answer'

export interface Camera {
  /**
   * Pictures from the camera or the album; browsers may give more than `count`. Before Safari 16.4 and Chrome 113
   * they never answer when nothing was chosen.
   */
  pickImages(options?: {
    count?: number
    source?: 'camera' | 'album' | 'both'
  }): Promise<Answer<{ files: File[] }>>
}

export const camera: Camera = {
  pickImages: ({ count = 1, source = 'both' } = {}) =>
    attempt(
      () =>
        new Promise((resolve) => {
          const input = document.createElement('input')
          input.type = 'file'
          input.accept = 'image/*'
          input.multiple = count > 1
          input.hidden = true
          if (source === 'camera') input.capture = 'environment'
          const finish = (): void => {
            input.remove()
            resolve(input.files?.length ? { ok: true, files: [...input.files] } : no('cancelled'))
          }
          input.addEventListener('change', finish)
          input.addEventListener('cancel', finish)
          // Safari forgets an input that is not part of the page.
          document.body.append(input)
          input.click()
        }),
    ),
}
