import { phone } from '@/phone'
import { useTexts } from '@/texts'
import { toast } from './messages'

const t = useTexts('common.app')

/** Opens a WeChat mini-program, or says that it cannot be opened here: a mall may also name none. */
export async function openMiniProgram(id: string, path: string): Promise<void> {
  const isOpened = id && (await phone.apps.openMiniProgram(id, path)).ok
  if (!isOpened) toast(t.no_mini_program)
}
