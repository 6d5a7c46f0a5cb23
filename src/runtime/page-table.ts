/**
 * Expands a few option words per page into the complete window settings that an open page reads.
 * The words are checked while compiling, and the folder and file keys become the union of known
 * paths. When the module loads, readTable goes through the table once and builds a full row for
 * each path, filling in the defaults. After that the rows are only looked up: stack.ts finds a
 * link's path in pageTable and hands the row to a new Page. The tab list works on the same paths
 * and decides which pages stay alive side by side and which one is home.
 */
type WindowWord =
  'own' | 'bare' | 'pull' | 'circle' | 'still' | 'teal' | 'teal-top' | 'white' | 'button' | `bottom=${number}`

/** Options as they are where all their words exist; else it names the words that do. */
type Checked<Options> = Options extends '' | WindowWord
  ? Options
  : Options extends `${WindowWord} ${infer Others}`
    ? Others extends Checked<Others>
      ? Options
      : WindowWord
    : WindowWord

/**
 * Returns its argument untouched; all the work is in the types. The const parameter keeps keys and
 * options as literals, and the mapped type replaces an entry with a wrong word by WindowWord, to
 * which the entry cannot be assigned. For 'own pul' the first word matches and 'pul' is left,
 * which is no word, so the entry fails to compile. The cast is needed because the mapped type is
 * not the same type as T in the compiler's eyes.
 */
const checked = <const T extends Record<string, Record<string, string>>>(table: {
  [F in keyof T]: { [P in keyof T[F]]: Checked<T[F][P]> }
}) => table as unknown as T

/**
 * Every page of the app by package, with what its window has other than usual:
 * `own` draws its own header, `bare` has no bar at all, `pull` can be pulled down to refresh, `bottom=N` asks
 * for more rows N px before the end (800 otherwise), `circle` shows the pull indicator lower, `still` does not
 * bounce, `teal` has a teal bar with white text, `teal-top` and `white` colour what lies behind the page, and
 * `button` has one button in the bar.
 */
const table = checked({
  pages: {
    'index/home/home': 'own pull',
    'reminder/reminder/reminder': 'own',
    'cart/cart/cart': 'pull',
    'account/index/index': 'own pull',
    'live_index/live_index/index': 'pull bottom=60',
    'shop/cate/cate': 'own',
    'shop/flash/flash': 'own pull',
    'shop/flash/seckill': 'pull',
  },
  'pages-account/pages': {
    'account/account_detail/balance': 'bottom=100',
    'account/account_detail/point': 'bottom=100',
    'account/account_detail/score': 'bottom=100',
    'account/account_detail/profit_share': 'bottom=100',
    'account/account_detail/profit_share_log': 'bottom=100',
    'account/account_detail/today_profit_share_log': 'bottom=100',
    'account/account_manage/baseinfo': '',
    'account/account_manage/invite_list': 'pull bottom=100',
    'account/user_seller_balance/user_seller_balance': '',
    'account/user_seller_balance/seller_find': '',
    'account/user_seller_balance/user_seller_balance_detail': 'bottom=60',
    'account/account_manage/login_pwd': 'own',
    'account/account_manage/pay_pwd': 'own',
    'account/account_manage/verifycode_mobile': 'own',
    'account/account_manage/mobile': 'own',
    'account/account_manage/username': 'own',
    'account/account_manage/email': 'own',
    'account/bankcard/bankcard_list': '',
    'account/bankcard/bankcard_detail': '',
    'account/consignee/consignee_list': '',
    'account/consignee/consignee_detail': '',
    'account/msg/msg_cate': '',
    'account/msg/msg_list': '',
    'account/msg/msg_detail': '',
    'account/red_packet/red_packet': 'bottom=60',
    'account/collect/collect': '',
    'depot/depot/depot': '',
    'depot/depot/depot_operation': '',
    'depot/depot/depot_record': '',
    'invite/invite/invite': '',
    'orderpay/orderpay/order_confirm': '',
    'orderpay/orderpay/payment_list': '',
    'orderpay/orderpay/order_done': 'own still',
    'user_help/user_help/user_help_list': 'bottom=60',
    'user_help/user_help/user_help_detail': '',
    'user_help/user_help/user_help_submit': '',
    'withdraw/withdraw/withdraw': '',
    'withdraw/withdraw/withdraw_operation': '',
    'withdraw/withdraw/withdraw_record': '',
    'withdraw/withdraw/withdraw_detail': '',
    'user_order/order_info/order_list': 'own',
    'user_order/order_info/order_detail': '',
    'user_order/order_info/after_service_list': '',
    'user_order/order_info/after_service_detail': '',
    'user_order/order_info/order_complain_list': '',
    'user_order/order_info/order_complain_detail': '',
    'user_order/order_handle/send_goods': '',
    'user_order/order_handle/logistics': '',
    'user_order/order_handle/after_service': '',
    'user_order/order_handle/complain': '',
    'user_order/order_handle/order_comment': '',
    'user_order/order_handle/comment': '',
    'user_order/order_handle/coupon': '',
    'account/voucher/voucher': 'bottom=60',
    'account/voucher/exchange': '',
    'account/coupon/order_coupon': 'bottom=60',
    'account/coupon/order_coupon_info': '',
    'score_mall/order_info/order_list': 'own',
    'score_mall/order_info/order_detail': '',
    'score_mall/orderpay/order_confirm': '',
    'score_mall/user_order/order_handle/after_service': '',
    'score_mall/user_order/order_handle/complain': '',
    'score_mall/cart/score_cart': 'pull',
    'score_mall/index/index': 'own pull bottom=60',
    'score_mall/goods/goods_list': 'own pull bottom=50 circle still',
    'score_mall/goods_search/goods_search': 'own pull still',
    'score_mall/goods/goods_detail': 'own bottom=60',
    'account/self_pickup_coupon/self_pickup_coupon': '',
    'account/self_pickup_coupon/self_pickup_coupon_info': '',
    'cash_order/order_info/order_list': '',
    'cash_order/order_info/order_detail': '',
    'cash_order/orderpay/cash_order_confirm': '',
    'cash_order/orderpay/order_done': 'own still',
    'community/address_select/address_select': 'bottom=60',
    'seller/seller_application/seller_application': '',
    'voucher/voucher/voucher_list': '',
    'voucher/voucher/voucher_detail': '',
    'red_packet/red_packet/red_packet_list': '',
    'diy_page/diy_page/diy_page': 'pull',
  },
  'pages-other/pages': {
    'system/setting/download': '',
    'seller/seller_list/seller_list': 'pull',
    'seller/seller_detail/seller_detail': 'own bottom=60',
    'seller/store_list/store_list': '',
    'seller/store_detail/store_detail': '',
    'seller/store_detail/store_qrcode': '',
    'seller/seller_goods/seller_goods_list': 'own pull circle still',
    'goods/goods_detail/goods_detail': 'own bottom=60',
    'goods/goods_detail/goods_share': '',
    'goods/goods_comments/goods_comments': '',
    'goods/goods_list/goods_list': 'own pull circle still',
    'goods/goods_search/goods_search': 'own pull still',
    'system/about_us/about_us': '',
    'system/outer_route/outer_route': '',
    'system/common_question/common_question_list': '',
    'system/common_question/common_question_detail': '',
    'system/customer_service/customer_service': '',
    'system/help_article/help_article_list': 'bottom=60',
    'system/help_article/help_article_detail': '',
    'system/help_article/help_article_detail2': 'own',
    'system/notice/notice_list': '',
    'system/notice/notice_detail': '',
    'system/location/choose_location': '',
    'system/location/search_location': '',
    'system/address/choose_address': '',
    'system/address/edit_address': '',
    'system/setting/setting': '',
    'city/city/city': 'own pull',
    'account/forget/forget': '',
    'account/phone-login/phone-login': '',
    'account/pwd-login/pwd-login': '',
    'account/register/register': '',
    'vip/order_info/order_list': 'pull bottom=60',
    'vip/order_info/order_detail': '',
    'vip/orderpay/vip_order_confirm': '',
    'vip/orderpay/about_us': '',
  },
  'pintuan/pages': {
    'pt_index/pt_index/index': 'pull bottom=60',
    'pt_index/pt_index/goods_list': 'own pull circle still',
    'pt_index/pt_index/goods_detail': 'own bottom=60',
    'pt_account/pt_account/order_list': 'own',
    'pt_account/pt_account/order_detail': '',
    'pt_account/pt_account/order_share': '',
    'pt_account/pt_account/order_share_detail': '',
    'pt_account/pt_account/my_orders': '',
    'pt_account/pt_account/friend_orders': '',
  },
  'seckill/pages': {
    'seckill_index/seckill_index/index': 'pull bottom=100',
    'seckill_index/seckill_index/goods_detail': 'own bottom=60',
    'seckill_account/seckill_account/order_list': 'own',
    'seckill_account/seckill_account/order_detail': 'pull',
  },
  'flashsale/pages': {
    'fs_index/fs_index/index': 'pull bottom=60',
    'fs_index/fs_index/goods_detail': 'own bottom=60',
    'fs_index/fs_index/goods_list': 'own',
    'fs_account/fs_account/order_list': 'own',
    'fs_account/fs_account/order_detail': 'pull',
  },
  'prorate/pages': {
    'pr_account/pr_account/info': '',
    'pr_account/pr_account/profile': '',
    'pr_account/pr_account/bonus': '',
    'pr_account/pr_account/do_withdraw': '',
    'pr_account/pr_account/withdraw_log': '',
    'pr_account/pr_account/withdraw_detail': '',
    'pr_account/pr_account/bonus_log': '',
    'pr_account/pr_account/bonus_detail': '',
    'pr_account/pr_account/friends_list': '',
    'pr_account/pr_account/my_shop': '',
    'pr_account/pr_account/introduction': '',
    'pr_order/pr_order/list': '',
    'pr_goods/pr_goods/list': 'own',
    'pr_goods/pr_goods/goods_detail': 'own bottom=60',
    'pr_goods/pr_goods/goods_share': '',
    'pr_goods/pr_goods/order_confirm': '',
    'pr_order/pr_order/order_detail': '',
    'pr_order/pr_order/order_done': '',
  },
  'score/pages': {
    'score_account/transfer/transfer': '',
    'score_account/transfer/transfer_history': '',
    'score_account/score_recharge/score_recharge': '',
    'score_account/score_recharge/recharge_operation': '',
    'score_account/score_recharge/recharge_order': 'pull',
    'score_account/score_recharge/order_detail': '',
    'score_account/score_draw/score_draw': '',
    'score_account/score_draw/prize': 'bottom=60',
  },
  'liveplay/pages': {
    'index/index/index': 'pull bottom=60',
    'live_index/live_index/index': 'pull bottom=60',
    'live_room/room/room': 'bare',
    'live_hosts/hosts/hosts': '',
    'live_host_home/host_home/host_home': '',
    'live_host_home/host_home/host_store': 'pull bottom=60',
    'live_my_home/my_home/my_home': '',
    'live_my_home/my_home/my_store': 'pull bottom=60',
    'live_my_home/my_home/add_goods': 'pull bottom=60',
    'live_my_home/my_home/my_fans': '',
    'live_my_home/my_home/my_live_list': '',
    'live_start_live/start_live/start_live': '',
    'live_submit_live/submit_live/submit_live': '',
    'live_submit_host/submit_host/submit_host': '',
    'live_host_push/host_push/host_push': 'bare',
  },
  'takeout/pages': {
    'to_seller/store_list/store_list': 'own pull bottom=60',
    'to_goods/goods_detail/goods_detail': 'teal button',
    'to_seller/seller_detail/store_info': 'own',
    'to_seller/seller_detail/seller_detail': 'own bottom=150 teal-top',
    'to_seller/seller_detail/store_goods_search': 'own',
    'to_orderpay/orderpay/order_confirm': 'teal teal-top white',
    'to_orderpay/orderpay/payment_list': '',
    'to_orderpay/orderpay/order_done': 'own still',
    'to_account/consignee/consignee_list': 'teal',
    'to_account/consignee/consignee_detail': 'teal',
    'to_user_order/order_info/order_list': '',
    'to_user_order/order_info/order_detail': '',
    'to_user_order/order_info/order_route': 'own still',
    'to_user_order/order_handle/comment': '',
  },
  'publish/pages': {
    'publish_index/index/index': '',
    'publish_index/publish/publish_user_center': 'own bottom=60',
    'publish_index/demo/demo': '',
    'publish_account/publish/publish': '',
    'publish_index/publish/publish_detail': '',
    'publish_index/publish/publish_list': 'own',
    'publish_account/sign_up/sign_up_list': '',
    'publish_account/sign_up/sign_up_form': 'own',
    'publish_account/my_publish/my_publish': 'pull bottom=60',
  },
  'wxliveplay/pages': {
    'wl_index/wl_index/index': 'pull bottom=60',
    'wl_index/wl_index/liveplay_detail': 'own bottom=60',
    'anchor_apply/anchor_apply/index': '',
    'anchor_space/anchor_space/index': 'pull bottom=100',
  },
  'service/pages': {
    'service_goods/service_goods/list': 'own',
    'service_goods/service_goods/goods_detail': 'own bottom=60',
    'service_order/service_order/order_confirm': '',
    'service_order/service_order/order_list': '',
    'service_order/service_order/order_detail': '',
    'service_package_goods/service_package_goods/list': 'own',
    'service_package_goods/service_package_goods/goods_detail': 'own bottom=60',
    'service_package_order/service_package_order/order_confirm': '',
    'service_package_order/service_package_order/order_list': '',
    'service_package_order/service_package_order/order_detail': '',
    'service_reservation/service_reservation/list': 'pull',
    'service_reservation/service_reservation/comment': 'pull',
    'service_reservation/service_reservation/my_service_reservation': 'bottom=60',
  },
})

/**
 * Has the literal folder and file names, from which TablePath is built. Annotating the table as a
 * plain record of strings would widen them, and a mistyped path would then compile.
 */
type Table = typeof table

/** A page's path as the table has it, without the leading slash of a link. */
export type TablePath = { [F in keyof Table]: `${F}/${keyof Table[F] & string}` }[keyof Table]

/**
 * Settings with the defaults already filled in, so readers need no fallback of their own. Pages
 * opened on the same path hold the same object from the table, so a write to it would show in all
 * of them; what may change while a page is open belongs in the page's view.
 */
export interface WindowOptions {
  /**
   * The word 'own' wins over 'bare' if an entry has both; with neither, the page gets the usual
   * bar.
   */
  header: 'bar' | 'own' | 'none'
  /**
   * Only the starting colour: Page copies it, like barText, into its view, where it may change
   * later.
   */
  barBackground: string
  barText: 'black' | 'white'
  background: string
  /**
   * Set by 'teal-top' alone, whatever the bar looks like. An entry of 'own bottom=150 teal-top'
   * has a teal top here while barBackground remains white. An empty string means that the table
   * asks for no colour, as it does for background.
   */
  topBackground: string
  /**
   * Comes from the same word as barButton, so the two are true together or not at all.
   */
  transparentTitle: boolean
  barButton: boolean
  /**
   * Governs the touch gesture only: without it usePullDown attaches no listeners, while
   * startPullDown runs without asking for it.
   */
  pullDown: boolean
  pullIndicator: 'usual' | 'circle'
  /**
   * Distance in px from the end of the page, 800 where the entry has no 'bottom=' word.
   */
  reachBottom: number
  /**
   * The reverse of its word: true unless the entry says 'still'.
   */
  bounce: boolean
}

/**
 * What the Page constructor needs to know about a path. The row belongs to the path and not to one
 * open page, so nothing about a single visit may be kept in it.
 */
export interface PageRow {
  /**
   * The same string as the row's key in pageTable, without a leading slash; Page puts the slash in
   * front when it builds its address.
   */
  path: TablePath
  /**
   * Follows from the package the page is in, not from its option words.
   */
  theme: 'mall' | 'fresh'
  window: WindowOptions
}

/**
 * One entry of the tab bar. The path is typed as TablePath because stack.ts takes the row of a
 * known tab path without checking that it exists.
 */
export interface TabItem {
  path: TablePath
  /** What it is called among the bar's texts. */
  name: 'index' | 'channel' | 'flash' | 'cart' | 'account'
}

/**
 * The first item must remain the home page, as homePath is read from it by position. A path listed
 * here is also treated differently by the stack: its page is kept when another tab is opened, and
 * navigateTo and redirectTo refuse it, leaving it to switchTab.
 */
export const tabItems: readonly TabItem[] = [
  { path: 'pages/index/home/home', name: 'index' },
  { path: 'pages/shop/cate/cate', name: 'channel' },
  { path: 'pages/shop/flash/flash', name: 'flash' },
  { path: 'pages/cart/cart/cart', name: 'cart' },
  { path: 'pages/account/index/index', name: 'account' },
]

/**
 * Where the stack goes when it has nothing better: beneath a page that was opened directly, after
 * going back from the last page, and for an address that is not in the table. The assertion holds
 * as long as the tab list is not empty.
 */
export const homePath = tabItems[0]!.path

/**
 * Not a key of the table, so TablePath does not include it and its row needs a cast. That row is a
 * shallow copy of the cart's and shares its window object, so the widgets page can be pulled down
 * as well. In a production build the path has no row, and links to it are refused.
 */
export const widgetsPath = 'dev/pages/widgets/widgets/widgets'

/**
 * Compared with the whole first part of the folder: 'takeout/pages' gives 'takeout' and so
 * 'fresh', while 'score/pages' gives 'score' and so 'mall'.
 */
const freshPackages = ['takeout', 'service']

/**
 * Joins folder and file into one key and turns the words into settings. The order of words in an
 * entry does not matter, as each setting looks for its own word.
 */
function readTable(): Map<string, PageRow> {
  const rows = new Map<string, PageRow>()
  for (const [folder, pages] of Object.entries(table)) {
    for (const [file, options] of Object.entries(pages)) {
      // An empty entry splits into one empty string, which matches no word, so the page gets the
      // default for each setting.
      const words = options.split(' ')
      // Compares whole words. Searching the unsplit text instead would find 'teal' inside
      // 'teal-top' and colour the bar as well.
      const has = (word: WindowWord) => words.includes(word)
      // Found by its beginning because the number differs from page to page. If an entry had two
      // of these words, the first would count.
      const bottom = words.find((word) => word.startsWith('bottom='))
      // Object.entries gives its keys as plain strings, so the literal type has to be restored.
      // Folder 'pages' and file 'cart/cart/cart' make 'pages/cart/cart/cart', the form that the
      // tab list uses.
      const path = `${folder}/${file}` as TablePath
      // Takes 'own pull bottom=60' to an own header, pullDown true and a reachBottom of 60:
      // slice(7) drops the seven characters of 'bottom=' and leaves '60'. Without that word the
      // optional call gives undefined and 800 is used. The other settings keep their defaults, a
      // white bar colour with black text, the usual indicator and bounce.
      rows.set(path, {
        path,
        theme: freshPackages.includes(folder.split('/')[0]!) ? 'fresh' : 'mall',
        window: {
          header: has('own') ? 'own' : has('bare') ? 'none' : 'bar',
          barBackground: has('teal') ? '#03C7A7' : '#FFFFFF',
          barText: has('teal') ? 'white' : 'black',
          background: has('white') ? '#FFFFFF' : '',
          topBackground: has('teal-top') ? '#03C7A7' : '',
          transparentTitle: has('button'),
          barButton: has('button'),
          pullDown: has('pull'),
          pullIndicator: has('circle') ? 'circle' : 'usual',
          reachBottom: Number(bottom?.slice(7) ?? 800),
          bounce: !has('still'),
        },
      })
    }
  }
  // The page with all widgets exists only while one works on the app.
  if (import.meta.env.DEV)
    rows.set(widgetsPath, { ...rows.get('pages/cart/cart/cart')!, path: widgetsPath as TablePath })
  return rows
}

/**
 * Built while the module loads, so this line must stay below the table, freshPackages and
 * widgetsPath, which readTable uses; above them it would throw. Keys are typed as plain strings so
 * that paths from links can be looked up, once their leading slashes are gone.
 */
export const pageTable: ReadonlyMap<string, PageRow> = readTable()

/**
 * Expects a path in the table's form. With a leading slash or a query it gives false even for a
 * tab page, so callers resolve the link first.
 */
export function isTabPath(path: string): boolean {
  return tabItems.some((item) => item.path === path)
}
