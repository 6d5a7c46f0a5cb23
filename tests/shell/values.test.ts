/*
 * Pins down how data from the mall is read and how it is sent back. readData brings nulls, numbers
 * and keyed records into the shape that pages expect, and asReceived returns a record in its
 * original form, with changes made since then written into it. The smaller readers turn loose
 * values into flags, numbers, amounts in cents, counts, records and lists, each with a fixed
 * result for absent input.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import {
  asReceived,
  fromCents,
  isOn,
  listOf,
  readData,
  recordOf,
  toAmount,
  toCents,
  toCount,
  toNumber,
} from '@/shell/values'

// A null field disappears, a null row leaves its list, and a null among numbers becomes 0. Names
// that hold text get strings, so a code of 0 turns into an empty text while errcode stays 0.
// Records keyed by number become lists with their gaps closed, except under pm_info, whose keys
// are kept. toStrictEqual matters, as it tells a missing field from an undefined one.
test.each([
  [null, undefined],
  [
    { a: null, b: 0, c: '', d: false },
    { b: 0, c: '', d: '' },
  ],
  [{ rows: [null, { region: null, id: 1 }] }, { rows: [{ id: 1 }] }],
  [{ counts: [2, null, '3'] }, { counts: [2, 0, '3'] }],
  [
    { id: 7, mobile: 13800138000, store_tel: 95588, code: 0, username: 2024, errcode: 0, spec: 31 },
    { id: 7, mobile: '13800138000', store_tel: '95588', code: '', username: '2024', errcode: 0, spec: '31' },
  ],
  [{ gallery: [null, 'a.png'] }, { gallery: ['a.png'] }],
  [{ rows: { 1: { id: 7 }, 3: { ids: { 0: 4 } } } }, { rows: [{ id: 7 }, { ids: [4] }] }],
  [{ pm_info: { 5: { tiers: { 0: 1 } } } }, { pm_info: { 5: { tiers: [1] } } }],
])('%j reads as %j', (sent, read) => expect(readData(sent)).toStrictEqual(read))

// Dropping a null here would shift what follows it, so it becomes an empty text: [null, 'Mo']
// reads as ['', 'Mo']. Under db, where nothing depends on position, the null entry goes away.
test.each([
  [
    { st: { 1: { 11: null } }, db: { 1: null } },
    { st: { 1: { 11: '' } }, db: {} },
  ],
  [{ rows: [{ st: [[null, 'Mo']] }, { st: null }] }, { rows: [{ st: [['', 'Mo']] }, {}] }],
  [{ custom_service: { 0: 'a', 1: null } }, { custom_service: { 0: 'a', 1: '' } }],
  [
    { uinfo: { 1: [null, 'Mo'], 2: { 0: 'a', 1: 'b' } } },
    {
      uinfo: [
        ['', 'Mo'],
        ['a', 'b'],
      ],
    },
  ],
  [{ max_height_image: [null, { ratio: 0.5 }] }, { max_height_image: ['', { ratio: 0.5 }] }],
])('what is read by position or by ids keeps its places: %j', (sent, read) =>
  expect(readData(sent)).toStrictEqual(read),
)

// The text '0.00' is off although a non-empty string is truthy in JavaScript, and so is an empty
// list.
test.each([
  [true, [true, 1, '1', 2, 'true']],
  [false, [false, 0, '0', '0.00', 'false', '', undefined, null, []]],
])('flags that are %s', (on, flags) => {
  for (const flag of flags) expect(isOn(flag), JSON.stringify(flag)).toBe(on)
})

test.each([
  [3, 3],
  [0, 0],
  ['0', 0],
  [' 12 ', 12],
  ['-0.5', -0.5],
  ['1,234.50', 1234.5],
  ['', 7],
  [' ', 7],
  ['many', 7],
  [undefined, 7],
  [NaN, 7],
  [Infinity, 7],
  [[], 7],
])('the number %o, with 7 for an absent one, is %d', (sent, read) => expect(toNumber(sent, 7)).toBe(read))

// Cents have to be rounded: 19.99 * 100 gives 1998.9999999999998 in floating point, which would be
// cut to 1998. A text that already has decimals keeps them as sent, so '9.9' stays, while the
// number 8.2 becomes '8.20' and the text '1,299' gets '.00'.
test.each([
  ['19.99', 1999, '19.99'],
  ['9.9', 990, '9.9'],
  [0.1 + 0.2, 30, '0.30'],
  [8.2, 820, '8.20'],
  ['1,234.5', 123450, '1,234.5'],
  [' ¥12.00 ', 1200, '12.00'],
  ['-5', -500, '-5.00'],
  ['1,299', 129900, '1,299.00'],
  [-5, -500, '-5.00'],
  ['', 0, '0.00'],
  [undefined, 0, '0.00'],
])('the amount %o is %i cents and reads %s', (sent, cents, text) => {
  expect([toCents(sent), toAmount(sent)]).toEqual([cents, text])
})

test('cents read as an amount', () => {
  expect([1999, 30, -500, 0].map(fromCents)).toEqual(['19.99', '0.30', '-5.00', '0.00'])
})

// A count may be shortened text such as '1.2w', so it is trimmed and shown rather than turned into
// a number.
test.each([
  ['1.2w', '1.2w'],
  ['1,299', '1,299'],
  [' 7 ', '7'],
  [7, 7],
  ['', 0],
  [undefined, 0],
])('the count %j is shown as %j', (sent, shown) => expect(toCount(sent)).toBe(shown))

test.each([[{}], [[]], [''], [undefined]])('%o is no record and an empty list', (sent) => {
  expect([recordOf(sent), listOf(sent as never)]).toEqual([undefined, []])
})

test('a record goes back as it came, also from within a copy or Vue’s proxy', () => {
  const address = {
    id: 5,
    region: null,
    door: false,
    mobile: 13800138000,
    code: 0,
    tags: { 0: 'a', 2: null },
  }
  const sent = { address, name: '' }
  const read = readData(sent) as typeof sent
  // The record is found again by the object itself, so it must also be recognised behind a
  // reactive proxy and as a field of a shallow copy.
  expect(asReceived(read.address)).toEqual(sent.address)
  expect(asReceived(reactive(read).address)).toEqual(sent.address)
  expect(asReceived({ ...read }.address)).toEqual(sent.address)
  const own = { id: 6 }
  // Values that readData has not produced come back unchanged.
  expect([asReceived(own), asReceived(undefined), asReceived('')]).toEqual([own, undefined, ''])
})

/**
 * A function, because each case changes both what was read and what is expected, and the two must
 * not share objects.
 */
const sent = () => ({
  rows: [null, { name: 'a', note: null }, { name: 'b', note: null }],
  places: { 1: { name: 'c', note: null }, 3: null },
  counts: [1, null],
  gone: null,
  mobile: 13800138000,
})
type Sent = {
  rows: { name: string; note?: string }[]
  gone?: string
  counts: number[]
  mobile: string
  more?: number
}

// The second function makes the same change in the data as sent. Positions differ: the leading
// null row is dropped on reading, so row 1 there is row 2 here. An empty text written over a
// former null counts as no change and goes back as null. Once a row is removed the list is sent as
// it is read, without the null row: slice(1, 2) leaves just row 'a'.
test.each<[string, (read: Sent) => unknown, (whole: Sent) => unknown]>([
  ['nothing', () => 0, () => 0],
  ['a field in a row', (read) => (read.rows[1]!.note = 'x'), (whole) => (whole.rows[2]!.note = 'x')],
  ['a field that was null', (read) => (read.gone = 'back'), (whole) => (whole.gone = 'back')],
  ['an empty field that was null', (read) => (read.gone = ''), () => 0],
  ['a text that was a number', (read) => (read.mobile = '95588'), (whole) => (whole.mobile = '95588')],
  ['a new field', (read) => (read.more = 1), (whole) => (whole.more = 1)],
  ['a list without a row', (read) => read.rows.pop(), (whole) => (whole.rows = whole.rows.slice(1, 2))],
])('with %s written into it, the rest of a record goes back as it came', (_, write, expected) => {
  const read = reactive(readData(sent()) as Sent)
  write(read)
  const whole = sent() as unknown as Sent
  expected(whole)
  // Comparing the JSON text also checks the order of the fields, which toEqual would ignore.
  expect(JSON.stringify(asReceived(read))).toBe(JSON.stringify(whole))
})

test('a list may come as a record keyed by position', () => {
  expect(listOf({ 0: 'a', 2: 'b' })).toEqual(['a', 'b'])
  // An id of 0 still makes a record; having a field is what counts, not its value.
  expect(recordOf({ id: 0 })).toEqual({ id: 0 })
})
