/*
 * Turns what a publisher submits into the `Content` of a post, or refuses the call. `readContent`
 * takes the fields in turn and leaves the lists that arrive as JSON text to their own readers,
 * which share `rowsOf` for parsing and `textOf` for cleaning. The category is settled before the
 * template is read, because its fields decide which rows are looked for. Code after a `refuse`
 * counts on that call not returning.
 */
import { type Call, type CallOf, readJson, refuse } from '../../core/mall'
import { fitTogether, provinceOf } from '../../places/regions'
import { type Category, categoryOf, type Field } from './categories'
import type { Content, Entry } from './posts'

type PostCall = CallOf<'app.publish/publish/publish_save'>

/**
 * Applies to each submitted list on its own: 20 rows pass, 21 are refused.
 */
const MOST_ROWS = 20

type Row = Record<string, unknown>

/**
 * Numbers, objects and null become '', so callers can treat a value of the wrong type like a
 * missing one.
 */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '')

/** A list of records that was sent as JSON text. */
export function rowsOf<F extends string>(call: Call<F>, name: NoInfer<F>): Row[] {
  // A blank field counts as an empty list, since '[]' is parsed in its place.
  const rows = readJson(call.text(name) || '[]')
  // `typeof null` is 'object', hence the extra test for falsy rows. One bad row refuses the whole
  // list, which lets the callers destructure rows without further checks.
  if (!Array.isArray(rows) || rows.some((row) => !row || typeof row !== 'object'))
    refuse('提交的内容不正确', 'The form could not be read')
  return rows.length > MOST_ROWS
    ? refuse(`最多 ${MOST_ROWS} 行`, `At most ${MOST_ROWS} rows`)
    : (rows as Row[])
}

/** Checks the post form from top to bottom and refuses at the first fault. */
export function readContent(call: PostCall): Content {
  const category = readCategory(call)
  const cityId = call.number('publish_city_id')
  // The province is derived from the city, and the 0 stands for no region.
  if (!fitTogether(provinceOf(cityId), cityId, 0)) refuse('请选择发布城市', 'Please choose a city')
  const title = call.text('title') || refuse('请输入标题', 'Please enter a title')
  if (title.length > 20) refuse('标题最多 20 字', 'A title has up to 20 characters')
  const image = call.text('image') || refuse('请上传主图', 'Please add a main picture')
  const description = call.text('description') || refuse('请输入描述', 'Please enter a description')
  const gallery = call.list('gallery')
  if (gallery.length > 9) refuse('最多 9 张图片', 'At most 9 pictures')
  if (![image, ...gallery].every((address) => /^https?:\/\//.test(address)))
    refuse('请重新上传图片', 'Please add the pictures again')
  return {
    category,
    cityId,
    title,
    image,
    description,
    gallery,
    tags: call.text('tags'),
    entries: readEntries(call, category),
    ownRows: readOwnRows(call),
    questions: readQuestions(call),
  }
}

function readCategory(call: PostCall): Category {
  const [top, sub] = [call.number('category_id'), call.number('sub_category_id')]
  const category = categoryOf(sub || top)
  // A sub-category must belong to the chosen top category, and a category chosen alone must have
  // `pid` 0. So top 4 with sub 41 passes if 41 has `pid` 4, while 41 sent as the top with no sub
  // is refused. An unknown id gives undefined, which equals neither.
  return category?.pid === (sub ? top : 0) ? category : refuse('请选择发布分类', 'Please choose a category')
}

/** The publisher may delete any of the category's fields, or leave it empty. */
function readEntries(call: PostCall, category: Category): Entry[] {
  const rows = rowsOf(call, 'template')
  // Walks the category's fields and not the rows sent: entries keep the category's order, rows
  // with unknown names are dropped, and of two rows with one name the first counts.
  return category.fields.flatMap((field) => {
    const row = rows.find(({ name }) => name === field.key)
    return row ? readEntry(field, row.value) : []
  })
}

function readEntry(field: Field, value: unknown): Entry {
  const again = () => refuse(`请重新选择${field.label.zh}`, `Please choose again: ${field.label.en}`)
  // An empty value is kept as an entry with empty text whatever the field type, so an entry for a
  // place field can lack `place`.
  if (!value || field.type === 'input') return { field, text: textOf(value) }
  // The option may be sent in either language. The stored text is the option itself, with both
  // languages, so later readers can see it in theirs.
  if (field.type === 'select')
    return { field, text: field.options!.find(({ zh, en }) => value === zh || value === en) ?? again() }
  const { area, ...rest } = value as Row
  const [lat, lng] = [Number(rest.lat), Number(rest.lng)]
  // Written as a negation so that NaN is refused too: a missing `lat` becomes NaN, and a
  // comparison with NaN is false.
  if (!textOf(area) || !(Math.abs(lat) <= 90 && Math.abs(lng) <= 180)) again()
  return { field, text: textOf(area), place: { ...rest, lat, lng } }
}

function readOwnRows(call: PostCall): Content['ownRows'] {
  // Rows blank on both sides are dropped before the check, so an untouched line does no harm while
  // a half-filled one is refused.
  const rows = rowsOf(call, 'defined_template')
    .map(({ name, value }) => ({ name: textOf(name), value: textOf(value) }))
    .filter(({ name, value }) => name || value)
  return rows.every(({ name, value }) => name && value)
    ? rows
    : refuse('请填写完整的参数名和参数值', 'Each of your own rows needs a name and a value')
}

function readQuestions(call: PostCall): string[] {
  if (!call.number('is_sign_up')) return []
  // The empty array makes `flatMap` skip blank names, and the Set drops repeats in order: 'Name',
  // ' Name ' and '' leave just 'Name'. Answers are later looked up by name, so a repeated question
  // could not be told apart.
  const names = new Set(rowsOf(call, 'sign_up_template').flatMap(({ name }) => textOf(name) || []))
  return names.size ? [...names] : refuse('请添加报名信息', 'Please add a sign-up field')
}
