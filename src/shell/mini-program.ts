import { phone } from '@/phone'
import { lang } from '@/texts'
import { toast } from './messages'

/** Opens a WeChat mini-program, or says that this phone cannot. */
export async function openMiniProgram(id: string, path: string): Promise<void> {
  const opened = await phone.apps.openMiniProgram(id, path)
  if (!opened.ok) toast(lang('common.app.no_mini_program'))
}
