/*
 * Answers `app.util/init` with a fixed record of the settings that the app starts with, such as
 * currency, languages and sign-in providers. The handler ignores its call, so the values are the
 * same for everyone.
 */
import type { Mall } from './core'

export function appInfoRoutes(mall: Mall): void {
  mall.on('app.util/init', () => ({
    auth_token_name: 'token',
    country: 'zhongguo',
    currency: '¥',
    global: false,
    scheme: 'orbelle',
    app_modules: ['app_promote', 'app_prorate', 'app_score'],
    lang_list: [
      { name: '简体中文', lang: 'zh' },
      { name: 'English', lang: 'en' },
    ],
    country_list: [{ name: '中国', py: 'zhongguo' }],
    auth_login_provider: 'weixin,alipay',
    wx_miniprogram_originid: 'gh_orbelle_live',
    platform_custom_service_tel: '400-800-1234',
  }))
}
