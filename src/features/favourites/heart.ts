import { ref } from 'vue'
import { useSubmit } from '@/components/record/submit'
import type { ApiReply } from '@/records/reply'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'

/** The heart that makes something the user's favourite, or with `cancel` 1 no longer. `done` tells so. */
export function useHeart(send: (cancel: 0 | 1) => Promise<ApiReply>, done: (isFavourite: boolean) => void) {
  const page = usePage()
  const favourite = ref(false)
  const { submit } = useSubmit({ stay: true })

  async function toggle(): Promise<void> {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    const cancel = favourite.value ? 1 : 0
    if (!(await submit(() => send(cancel)))) return
    favourite.value = !cancel
    done(!cancel)
  }

  return { favourite, toggle }
}
