import { nextTick, reactive, watch } from 'vue'
import { phone } from '@/phone'
import { historySettled } from '@/runtime/address'
import { openDialog } from '@/runtime/feedback'
import { tabBar } from '@/runtime/app'
import { hasTypedInput } from '@/runtime/load-failure'
import { homePath } from '@/runtime/page-table'
import { onRunEnd } from '@/runtime/run'
import { topPage } from '@/runtime/stack'
import { post } from '@/shell/http'
import { toast } from '@/shell/messages'
import { getSdkType } from '@/shell/session'
import { toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

const t = useTexts('common')

/** The package that is being fetched; it outlives the page that asked for it. */
export const update = reactive({ running: false, percent: 0 })

watch(
  () => update.running,
  (running) => {
    tabBar.hidden = running
    phone.device.keepScreenOn(running)
  },
  { flush: 'sync' },
)

let checking = false
let installed = false
onRunEnd(() => (checking = installed = update.running = false))

const isOnHome = () => topPage()?.path === homePath

/** Only on the home: elsewhere the user may be in the middle of a purchase. Another tab may hold typed words. */
async function restartOnHome(): Promise<void> {
  // A restart opens the browser's address, which follows what is shown.
  await nextTick()
  await historySettled()
  if (!installed || !isOnHome() || hasTypedInput()) return
  installed = false
  phone.update.restart()
}

/** Asks whether there is a newer app, and offers it or puts it in place. */
export async function checkVersion(): Promise<void> {
  if (installed) return restartOnHome()
  if (checking || update.running) return
  checking = true
  try {
    const { data } = await post('app.util/init/check_version', {
      dataVersion: phone.device.appVersion,
      sdkVersion: phone.update.runtimeVersion(),
      sdkType: getSdkType(),
    })
    const version = data.version
    if (toNumber(version?.status) !== 1 || !version?.url || !isOnHome()) return
    if (version.update_type === 'pk') await offer(version.url, version.upgrade_des)
    else if (version.update_type === 'wgt' && (await phone.update.canInstall()) && isOnHome())
      void install(version.url)
  } finally {
    checking = false
  }
}

async function offer(url: string, content = ''): Promise<void> {
  const agreed = await openDialog({
    title: t.download.update_title,
    content,
    confirmText: t.base.yes,
    cancelText: t.base.cancel,
  })
  if (agreed !== undefined) await phone.apps.openUrl(url)
}

async function install(url: string): Promise<void> {
  Object.assign(update, { running: true, percent: 0 })
  const fetched = await phone.files.download(url, (percent) => (update.percent = percent))
  installed = fetched.ok && (await phone.update.install(fetched.file)).ok
  update.running = false
  toast(installed ? t.download.update_success : t.download.update_fail)
  if (installed) setTimeout(restartOnHome, 2000)
}
