/*
 * Holds the fixed tree of post categories and the form fields that a post in each of them asks
 * for. Field lists are built once by small helpers and handed to a whole family, so a top category
 * and its sub-categories point at the same array, and a change to it at run time would show in all
 * of them. Two lookups give the rest of the module access: one by id, one by parent.
 */
import { w, type Words } from '../../core/mall'

export interface Field {
  key: string
  label: Words
  type: 'input' | 'location' | 'select'
  /**
   * Set for select fields only. Readers have to allow for its absence.
   */
  options?: Words[]
}

export interface Category {
  /**
   * Unique across both levels, because the lookup by id searches tops and sub-categories together.
   */
  id: number
  /** 0 for a top category. */
  pid: number
  name: Words
  fields: Field[]
}

const input = (key: string, zh: string, en: string): Field => ({ key, label: w(zh, en), type: 'input' })
const place = (zh: string, en: string): Field => ({ key: 'place', label: w(zh, en), type: 'location' })
const select = (key: string, zh: string, en: string, ...options: Words[]): Field => ({
  key,
  label: w(zh, en),
  type: 'select',
  options,
})

/**
 * One object shared by all the field lists. It is also the only field of the last category.
 */
const phone = input('phone', '联系电话', 'Phone')

const flat = [
  input('rent', '月租', 'Rent'),
  select(
    'rooms',
    '户型',
    'Rooms',
    w('单间', 'One room'),
    w('一室一厅', 'One bedroom'),
    w('两室一厅', 'Two bedrooms'),
    w('三室及以上', 'Three or more'),
  ),
  input('size', '面积', 'Size'),
  place('位置', 'Location'),
  phone,
]
const job = [
  input('pay', '薪资', 'Pay'),
  select(
    'experience',
    '经验',
    'Experience',
    w('不限', 'None needed'),
    w('一年以上', 'A year or more'),
    w('三年以上', 'Three years or more'),
  ),
  place('工作地点', 'Workplace'),
  phone,
]
const used = [
  input('price', '价格', 'Price'),
  select(
    'condition',
    '成色',
    'Condition',
    w('全新', 'New'),
    w('九成新', 'Like new'),
    w('有使用痕迹', 'Used'),
  ),
  place('自提地点', 'Pick-up'),
  phone,
]
const event = [
  input('time', '时间', 'Time'),
  select('fee', '费用', 'Cost', w('免费', 'Free'), w('AA 制', 'Shared'), w('收费', 'Paid')),
  place('活动地点', 'Venue'),
  phone,
]

/** A top category and its sub-categories, which share its fields. */
const family = (id: number, name: Words, fields: Field[], ...subs: Words[]): Category[] => [
  { id, pid: 0, name, fields },
  ...subs.map((sub, i) => ({ id: id * 10 + i + 1, pid: id, name: sub, fields })),
]

/**
 * The id of a sub-category is ten times that of its top plus its position from 1, so those under 3
 * are 31, 32 and 33. Reordering them changes their ids, and an eleventh under 1 would get 21,
 * which is already the first under 2.
 */
const categories: Category[] = [
  ...family(
    1,
    w('房屋租赁', 'Flats'),
    flat,
    w('整租', 'Whole flat'),
    w('合租', 'Flat share'),
    w('短租', 'Short stay'),
  ),
  ...family(2, w('招聘求职', 'Jobs'), job, w('全职', 'Full-time'), w('兼职', 'Part-time')),
  ...family(
    3,
    w('二手闲置', 'For sale'),
    used,
    w('数码', 'Electronics'),
    w('家具家电', 'Furniture'),
    w('运动出行', 'Sports'),
  ),
  ...family(
    4,
    w('同城活动', 'Events'),
    event,
    w('户外', 'Outdoors'),
    w('邻里', 'Neighbours'),
    w('课程', 'Classes'),
  ),
  ...family(5, w('其他', 'Other'), [phone]),
]

export const categoryOf = (id: number): Category | undefined => categories.find((one) => one.id === id)

/**
 * Keeps the order of the list above. With 0 it gives the five top categories; for one without
 * sub-categories, such as 5, it gives an empty array.
 */
export const categoriesUnder = (pid: number): Category[] => categories.filter((one) => one.pid === pid)
