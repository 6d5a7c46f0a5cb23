import { phone } from '@/phone'
import { lang } from '@/texts'
import { toast } from './messages'

/** Opens a WeChat mini-program, or says that it cannot be opened here: a mall may also name none. */
export async function openMiniProgram(id: string, path: string): Promise<void> {
  const isOpened = id && (await phone.apps.openMiniProgram(id, path)).ok
  if (!isOpened) toast(lang('common.app.no_mini_program'))
}
