/*
 * Tests sending points to a store, from the history or a scanned code to the mall's answer. The
 * mall's replies are altered or dropped for single routes, and each test compares what the screen
 * says with the requests that were sent. The balance shows whether points really moved, which
 * matters most where a reply is missing or a button is pressed more than once.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { phone } from '@/phone'
import { codeReader } from '@/phone/read-code'
import { browserBack } from '../kit'
import { type App, MAYBE_DONE, openAt, PAGES, POINTS_PAGE } from './kit'

const ROUTES = 'app.score_transfer/score_transfer'
const TRANSFER = `${ROUTES}/transfer` as const

/**
 * Expects the transfer form to be open and leaves it ready to send. The code is typed only after
 * the mall has reported it as sent, and the default is the one that the mall accepts.
 */
async function fillIn(app: App, amount: string, code = '246810'): Promise<void> {
  await app.type('Please enter the number of points', amount)
  await app.tap('Get code')
  await app.see('The code has been sent')
  await app.type('Enter the code', code)
}

test('a scanned store receives points once, and then stands in the history', async () => {
  const app = await openAt('transfer/transfer_history')
  await app.see(/Huanglong$/)
  // Hubin must be missing at first, or finding it in the history at the end would prove nothing.
  expect(app.find(/Hubin$/)).toBeUndefined()
  const picture = await app.subjects.web.fetch(new Request(`${location.origin}/points-codes/502.png`))
  // The store's real picture is decoded here, and only the camera is replaced. The app therefore
  // has to understand the text that the mall's own code holds.
  const text = (await (await codeReader())(await createImageBitmap(await picture.blob())))!
  const scan = vi.spyOn(phone.scanner, 'scan').mockResolvedValue({ ok: true, text })
  onTestFinished(() => scan.mockRestore())

  await app.tap('Scan')
  await fillIn(app, '120', '111111')
  await app.tap('Transfer')
  await app.see('The code is not correct')
  await app.type('Enter the code', '246810')
  const send = await app.see('Transfer')
  // Two clicks without a pause, and a third after the success, must add up to one transfer. The 2
  // requests expected below are the one refused for its wrong code and the one accepted.
  send.click()
  send.click()
  await app.see('Your points have been sent')
  send.click()
  await app.onPage(POINTS_PAGE)
  await app.see(/^Sent to .*Hubin/)
  expect(app.sent(TRANSFER)).toHaveLength(2)
  expect(app.points()).toBe(app.before - 120)

  await browserBack()
  await app.onPage(`${PAGES}/transfer/transfer_history`)
  await app.see(/Hubin$/)
})

test('the history is searched, and a closed store or a switched-off scanner says so', async () => {
  const app = await openAt('transfer/transfer_history', {
    // Only the status is altered, so the history still loads and the scanner alone is switched
    // off.
    network: ({ answer }) => answer(`${ROUTES}/score_status`, { data: '0' }),
  })
  await app.see(/Huanglong$/)
  await app.type('Search store', 'future')
  await app.gone(/Huanglong$/)
  await app.tap(/Future City$/)
  await app.see('This store has closed and takes no points')
  await app.tap('Scan')
  await app.see('Points transfer is switched off')
  await app.tap('Cancel')
  await app.tap(/Huanglong$/)
  await app.onPage(`${PAGES}/transfer/transfer`)
})

test('a dropped decimal point and too few points get a word, and nothing is sent', async () => {
  const app = await openAt('transfer/transfer', { query: { store_id: 501 } })
  await app.type('Please enter the number of points', '12.5')
  // The message appears while typing, before anything is tapped.
  await app.see('The points should be an integer')
  // One point more than the account holds is the smallest amount that has to be refused.
  await app.type('Please enter the number of points', String(app.before + 1))
  await app.tap('Transfer')
  await app.see('You do not have enough points')
  expect(app.sent(TRANSFER)).toEqual([])
})

test('a transfer without an answer is not called a failure, and the points are read again', async () => {
  const app = await openAt('transfer/transfer', { query: { store_id: 501, staff_id: 7 } })
  await fillIn(app, '60')
  app.trouble(TRANSFER, 'lost')
  await app.tap('Transfer')
  await app.see(MAYBE_DONE)
  // The lower balance shows that the mall did book the 60 points although its reply never arrived.
  await app.see(String(app.before - 60))
  // The staff_id from the page's address has to travel along with the transfer.
  expect(app.sent(TRANSFER)).toMatchObject([{ num: '60', store_id: '501', staff_id: '7' }])
})

test('without the points module the store is not asked for', async () => {
  const app = await openAt('transfer/transfer', {
    query: { store_id: 501 },
    network: ({ answer }) => answer('app.module/module/is_installed', { data: 0 }),
  })
  await app.see('Module not installed')
  expect(app.sent(`${ROUTES}/store_info`)).toEqual([])
})
