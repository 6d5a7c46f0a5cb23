import { reactive } from 'vue'
import type { AppInfo } from '@/records/app'
import type { UserInfo } from '@/records/user'

/** What the app knows for one run. Nothing of it is stored. */
export const store = reactive({
  inited: false,
  appInfo: undefined as AppInfo | undefined,
  userInfo: undefined as UserInfo | undefined,
})

export function setUserInfo(user: UserInfo | undefined): void {
  store.userInfo = user
}
