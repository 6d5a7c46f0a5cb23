/*
 * Makes a four-character captcha, draws it on a canvas and compares it with what was typed. The
 * caller keeps the text from `newCaptcha` and passes the same one to `drawCaptcha` and
 * `fitsCaptcha`.
 */
import { ungrouped } from '@/components/typed-text'

const letters = 'ABCDEFGHIJKLIMNOPQRSTUVWSYZ1234567890'

const WIDTH = 120
const HEIGHT = 45

/** A whole number above `min`, up to `max`. */
const between = (min: number, max: number) => min + 1 + Math.floor(Math.random() * (max - min))
const colour = (min: number, max: number) =>
  `rgb(${between(min, max)} ${between(min, max)} ${between(min, max)})`

export function newCaptcha(): string {
  return Array.from({ length: 4 }, () => letters[between(0, letters.length - 1)]).join('')
}

/** O and 0, I and 1 look alike in the picture, so either is accepted. */
const plain = (text: string) => ungrouped(text).toUpperCase().replaceAll('O', '0').replaceAll('I', '1')

export function fitsCaptcha(typed: string, drawn: string): boolean {
  // An empty `drawn` fits nothing, not even empty input. Typed "o1ab" fits drawn "OIAB", as both
  // become "01AB".
  return drawn !== '' && plain(typed) === plain(drawn)
}

export function drawCaptcha(canvas: HTMLCanvasElement, text: string): void {
  const scale = Math.ceil(window.devicePixelRatio)
  // Resizing a canvas resets its state, so scaling comes afterwards. A ratio of 1.5 gives 240 by
  // 90 pixels, still drawn in units of 120 by 45.
  canvas.width = WIDTH * scale
  canvas.height = HEIGHT * scale
  const pen = canvas.getContext('2d')
  if (!pen) return
  pen.scale(scale, scale)
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, WIDTH, HEIGHT)
  pen.font = '600 22px sans-serif'
  pen.textBaseline = 'top'
  ;[...text].forEach((letter, i) => {
    pen.save()
    pen.fillStyle = colour(80, 150)
    pen.translate(30 * i + 15, 30)
    pen.rotate((between(-30, 30) * Math.PI) / 180)
    pen.fillText(letter, -10, -15)
    pen.restore()
  })
  for (let i = 0; i < 40; i++) {
    pen.beginPath()
    pen.fillStyle = colour(150, 200)
    pen.arc(between(0, WIDTH), between(0, HEIGHT), 1, 0, 2 * Math.PI)
    pen.fill()
  }
}
