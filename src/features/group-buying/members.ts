/*
 * Picks a user's picture, or the default without one.
 */
import type { GroupUser } from '@/records/group-buying'
import { defaultAvatar } from '@/shell/http'

export const avatarOf = (user?: GroupUser): string => user?.avatar || defaultAvatar()
