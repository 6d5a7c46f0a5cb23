/*
 * Answers what the app asks about the mall itself, from a `Settings` object that other code fills.
 * `settingRoutes` keeps that object and reads it anew for each request, so entries added after the
 * routes are registered still count. Texts come out in the language of the call.
 */
import type { AppInfo } from '@/records/app'
import type { Call, Mall, Words } from './mall'

/** What the mall's owner has set. */
export class Settings {
  /** By the key that the app asks for. */
  readonly texts: Record<string, Words> = {}
  /** The names in the app info's `app_modules`, which switch features of the app on. */
  readonly appModules: string[] = []
  /** More fields of the app info. */
  readonly appInfo: ((call: Call) => Partial<AppInfo>)[] = []
}

export function settingRoutes(mall: Mall, settings: Settings): void {
  // The fields from `settings.appInfo` are merged last and in list order, so they override the
  // fixed ones here, and when two functions give the same field the later one wins.
  mall.on('app.util/init', (call) => ({
    auth_token_name: 'token',
    country: 'zhongguo',
    currency: '¥',
    global: false,
    scheme: 'orbelle',
    app_modules: settings.appModules.toSorted(),
    lang_list: [
      { name: '简体中文', lang: 'zh' },
      { name: 'English', lang: 'en' },
    ],
    country_list: [{ name: call.say({ zh: '中国', en: 'China' }), py: 'zhongguo' }],
    auth_login_provider: 'weixin,alipay',
    wx_miniprogram_originid: 'gh_orbelle_live',
    user_service: call.say({
      zh: '<p>这是示例商城：这里的商品、订单和付款都不是真的。</p><p>请妥善保管密码和验证码，不要告诉任何人，包括客服。</p>',
      en: '<p>This is a sample mall: its goods, orders and payments are not real.</p><p>Keep your passwords and codes to yourself; nobody from the mall will ask for them.</p>',
    }),
    privacy_service: call.say({
      zh: '<p>我们只保存下单和配送需要的信息，示例商城重启后全部清除。</p>',
      en: '<p>We keep only what orders and deliveries need, and forget all of it when the sample mall restarts.</p>',
    }),
    platform_custom_service_tel: '400-800-1234',
    ...settings.appInfo.reduce<Partial<AppInfo>>((all, fields) => ({ ...all, ...fields(call) }), {}),
  }))

  mall.on('app.system/system/get_system_config', (call) => {
    // Keys without a text are left out of the reply. `Object.hasOwn` also keeps out inherited
    // names such as `toString`, whose value is no `Words`.
    const keys = call.list('key').filter((key) => Object.hasOwn(settings.texts, key))
    return { system_config: Object.fromEntries(keys.map((key) => [key, call.say(settings.texts[key]!)])) }
  })
}
