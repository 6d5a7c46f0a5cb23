import { phone, type PushMessage } from '@/phone'
import { openDialog } from '@/runtime/feedback'
import { homePath } from '@/runtime/page-table'
import { navigateBack, openPage, openPages, switchTab, topPage } from '@/runtime/stack'
import { buildUrl, outsideUrl } from '@/runtime/url'
import { useTexts } from '@/texts'
import { post } from './http'
import { hideLoading, showLoading, toast } from './messages'
import { openMiniProgram } from './mini-program'

const t = useTexts('common')

/** The address of the present page; for sharing with the user's own invite code. */
export function getCurrentUrl(mode?: 'share', page = topPage()): string {
  if (!page) return ''
  const code = mode === 'share' ? phone.storage.text('my_invite_code') : ''
  return code ? buildUrl(`/${page.path}`, { ...page.query, invite_code: code }) : page.url
}

export function back(count = 1): void {
  if (openPages().length > 1) navigateBack(count)
  else switchTab(`/${homePath}`)
}

function readRecord(text: unknown): Record<string, unknown> | undefined {
  if (text && typeof text === 'object') return text as Record<string, unknown>
  try {
    const value: unknown = JSON.parse(String(text))
    return value && typeof value === 'object' ? (value as Record<string, unknown>) : undefined
  } catch {
    return undefined
  }
}

/** Shows a push message, each one once, and opens its page when the user wants to see it. */
export async function handlePush(message: PushMessage): Promise<void> {
  if (!message?.title && !message?.content) return
  const { title, content } = message
  const payload = readRecord(message.payload)
  if (!payload) return
  const seen = phone.storage.text('pushData')
  const uuid = String(payload.uuid)
  if (seen.includes(uuid)) return
  phone.storage.set('pushData', seen + uuid)
  if (!payload.url) {
    await openDialog({ title, content, confirmText: t.base.yes })
    return
  }
  const look = await openDialog({
    title,
    content,
    confirmText: t.base.lookup,
    cancelText: t.base.close,
  })
  if (look !== undefined) openPage(outsideUrl(String(payload.url)))
}

/** Opens the page that a link to the app names: `scheme://page`, or on Android a record with `url`. */
export function checkArguments(args: string): void {
  if (!args) return
  const android = phone.device.platform() === 'android'
  const target = args.includes('//')
    ? args.split('//')[1]
    : android
      ? String(readRecord(args)?.url ?? '')
      : undefined
  const url = target?.replace(/^\/*/, '/')
  if (url && url !== getCurrentUrl()) openPage(outsideUrl(url))
}

/** Opens the scanner; the mall says which page a code stands for. */
export async function scan_code(): Promise<void> {
  const scan = await phone.scanner.scan()
  if (scan.ok) await check_code(scan.text)
  else if (scan.reason !== 'cancelled') toast(t.app.no_camera)
}

export async function check_code(text: string): Promise<void> {
  const reply = await post('app.util/scan_code/check_code', { url: text })
  if (reply.errcode !== 0) return toast(reply.message)
  const url = reply.data.data?.url
  if (!url || !openPage(outsideUrl(url))) toast(t.base.code_error)
}

/** Opens another app by address or by name, else the page where it can be had. False when neither opened. */
export async function openApp(
  target: string,
  download: string,
  data?: Record<string, string>,
): Promise<boolean> {
  if (!target) {
    toast(t.base.scheme_not_empty)
    return false
  }
  const opened = target.includes('://')
    ? await phone.apps.openUrl(target)
    : await phone.apps.launch(target, data).then((first) => (first.ok ? first : phone.apps.launch(target)))
  return opened.ok || (Boolean(download) && (await phone.apps.openUrl(download)).ok)
}

/** Hands over to the mini-program that carries live video. */
export async function appOpenMPWX(id: string, path: string): Promise<void> {
  if (id) {
    showLoading()
    setTimeout(hideLoading, 1000)
  }
  await openMiniProgram(id, path)
}

/** Subscriptions exist in the mini-program only. */
export function subscribeMessage(): void {
  toast(t.fixed.only_wxmp)
}

const isId = (text?: string) => Boolean(text) && text !== 'null' && text !== 'undefined'
let polling: ReturnType<typeof setTimeout> | undefined

/** Polls for the id that push messages are sent to, until it is known. */
export function getClientId(): void {
  if (polling || isId(phone.storage.text('client_id'))) return
  const poll = (): void => {
    const info = phone.push.info()
    const known = isId(info?.clientid) && info?.token
    polling = known ? undefined : setTimeout(poll, 1000)
    if (known) phone.storage.set('client_id', info!.clientid)
  }
  poll()
}

export function stopPolling(): void {
  clearTimeout(polling)
  polling = undefined
}
