import type { GroupUser } from '@/records/group-buying'
import { static_url } from '@/shell/http'

export const avatarOf = (user?: GroupUser): string =>
  user?.avatar || static_url('static/account/avatar_default.jpeg')
