/*
 * Walks a merchant's application through the form, from the account page to the office that
 * receives it, and checks the choice of categories by itself. The main test submits the form once
 * per missing field, fills that field and goes on, so the table of steps also fixes the order in
 * which the form complains. Uploads and the camera are faked; the mall that answers is kept so
 * that the stored application can be read.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { stores } from '@mall/modules'
import { SAMPLE_CODE } from '@mall/people/codes'
import { fakePhone, open, until } from '../kit'

const PAGE = '/pages-account/pages/seller/seller_application/seller_application'
const APPLY = 'app.seller/seller/tobe_supplier'
const CATEGORIES = 'app.system/system/get_goods_category'
const NAME = '1到20个字符,不支持特殊字符'

type App = Awaited<ReturnType<typeof open>>

async function tapAll(app: App, ...texts: string[]): Promise<void> {
  for (const text of texts) await app.tap(text)
}

/**
 * The kind is the field's name in the form. The wait for the held picture matters because the
 * upload has to finish before the form is submitted again.
 */
async function addPicture(app: App, kind: string): Promise<void> {
  await app.tap(app.root.querySelector<HTMLElement>(`[name=${kind}] .upload`)!)
  await until(() => app.root.querySelector(`[name=${kind}] .held`))
}

test('the form names what is missing, loses nothing to a refusal, and reaches the office', async () => {
  // Each upload gets the next number, so an address tells which picture it was: logo 1, gallery 2,
  // licence 3.
  let uploads = 0
  const uploaded = () => ({ errcode: 0, data: { file_url: `https://mall.example/files/${++uploads}` } })
  fakePhone({
    camera: { pickImages: async () => ({ ok: true, files: [new File(['picture'], 'picture.png')] }) },
    files: { upload: async () => ({ ok: true, text: JSON.stringify(uploaded()) }) },
  })
  let shop!: MallApp
  const app = await open('/pages/account/index/index', { signedIn: true, mall: (mall) => (shop = mall) })
  await app.tap('全部服务')
  await app.tap('商户入驻')
  await app.onPage(PAGE.slice(1))
  const requests = () => app.asked.filter(({ route }) => route === APPLY)
  // Each message is expected before its own fill runs. The password is first confirmed as secret8,
  // one character short, so that the following step meets the mismatch. The code is requested with
  // the category, after the phone number has been entered.
  const steps: [missing: string, fill: () => Promise<unknown>][] = [
    ['请输入商户名称', () => app.type(NAME, '山野运动旗舰店')],
    ['请输入账号', () => app.type(/^2到8个字符/, 'xiaoman')],
    ['请输入密码', () => app.type('6到16个英文数字', 'secret88')],
    ['请确认密码', () => app.type('请确认密码', 'secret8')],
    ['两次密码不一致', () => app.type('请确认密码', 'secret88')],
    ['请输入手机号', () => app.type('请输入手机号', '13800138000')],
    ['请选择注册所在地', () => tapAll(app, '请选择注册所在地', '浙江省', '杭州市', '西湖区')],
    [
      '请添加经营品类',
      () => tapAll(app, '请选择频道', '生鲜水果', '请选择主类', '蔬菜', '添加', '获取验证码'),
    ],
    ['请输入手机验证码', () => app.type('请输入手机验证码', SAMPLE_CODE)],
    ['请输入身份证号', () => app.type('请输入身份证号', '33010619900101123X')],
    ['请上传商户图标', () => addPicture(app, 'logo')],
    ['请上传商户图库', () => addPicture(app, 'gallery')],
    ['请上传商户执照', () => addPicture(app, 'company_license')],
  ]
  const toasted = (text: string) =>
    [...app.root.querySelectorAll('[role=status]')].some((status) => status.textContent.includes(text))
  for (const [missing, fill] of steps) {
    await tapAll(app, '申请加入', '确定')
    // Waiting for the message to vanish as well keeps it from being taken for the answer to the
    // next attempt.
    await until(() => toasted(missing))
    await until(() => !toasted(missing))
    await fill()
    await app.settled()
  }
  await tapAll(app, '申请加入', '取消')
  await app.settled()
  expect(requests()).toEqual([])

  // All fields are filled now, so the first real request goes out, and the mall refuses the name
  // as taken.
  await tapAll(app, '申请加入', '确定')
  await app.see('该商户名称已被使用')
  await app.type(NAME, '小满菜园')
  // While the reply is held, the extra tap on the button falls into a running request. It must
  // send nothing, which the empty rest of the request list confirms.
  const release = app.hold(APPLY)
  await tapAll(app, '申请加入', '确定', '申请加入')
  release()
  await app.onPage('pages-account/pages/diy_page/diy_page/diy_page')

  const [refused, taken, ...more] = requests().map(({ form }) => Object.fromEntries(form))
  expect(more).toEqual([])
  // Equality with the refused form, apart from the name, proves that the refusal lost no field.
  expect(taken).toEqual({ ...refused, name: '小满菜园' })
  expect(taken).toMatchObject({
    code: '',
    country_id: '1',
    cityId: '330100',
    category: '[{"channel_id":210,"category_id":212}]',
    gallery: '["https://mall.example/files/2"]',
  })
  expect(shop.subjects.use(stores).applications[0]).toMatchObject({ name: '小满菜园', areaId: 330_106 })
  const office = await shop.fetch(new Request('https://mall.example/office'))
  expect(await office.text()).toContain('https://mall.example/files/3')
})

test('a category belongs to the chosen channel and is listed once', async () => {
  // The first request for categories fails, so the retry inside the channel sheet is tested on the
  // way.
  const app = await open(PAGE, { network: ({ trouble }) => void trouble(CATEGORIES, 'down') })
  await app.tap('请选择主类')
  await app.see('请先添加频道分类')
  await app.tap('请选择频道')
  await app.tap(/重试/)
  await tapAll(app, '生鲜水果', '添加')
  await app.see('请先添加经营品类')
  await tapAll(app, '请选择主类', '水果', '添加')
  await app.see('生鲜水果 / 水果')
  await app.gone('蔬菜')
  // Adding the same pair again must be refused with a word and not listed twice.
  await tapAll(app, '请选择频道', '生鲜水果', '请选择主类', '水果', '添加')
  await app.see('该分类已存在')
  await app.gone('蔬菜')

  await app.tap('生鲜水果')
  const other = await until(() => app.root.querySelectorAll<HTMLElement>('.sheet [role=radio]')[1])
  // This reply is never released. The new channel's categories stay unknown, and those of the old
  // channel, such as 蔬菜, must not be shown in their place.
  app.hold(CATEGORIES)
  await app.tap(other)
  await app.tap('请选择主类')
  await app.settled()
  expect(app.find('蔬菜')).toBeUndefined()
})
