import type { ChatMessage } from '@/phone'
import type { LiveCommand, LiveNotice } from '@/records/live'
import { readData } from '@/shell/values'

const CUSTOM_NOTICE = 255

export type Sorted = { notice: LiveNotice } | { command: LiveCommand } | { text: string }

/** What a message is to this user in this room; nothing when it is for somebody else or cannot be read. */
export function sortMessage(message: ChatMessage, group: string, userId: string): Sorted | undefined {
  const { operationType, userDefinedField, text } = message.payload ?? {}
  const isPrivate = message.conversationType === 'C2C'
  const to = String(message.to)
  if (operationType === CUSTOM_NOTICE) {
    // Each member may get a copy of their own.
    if (to !== group && to !== userId) return undefined
    const notice = readTyped<LiveNotice>(userDefinedField)
    return notice && { notice }
  }
  // A room and a user may have the same id.
  if (!text || to !== (isPrivate ? userId : group)) return undefined
  if (!isPrivate || !text.includes('{') || !text.includes('}')) return { text }
  const command = readTyped<LiveCommand>(text)
  return command && { command }
}

function readTyped<T extends { type: string }>(json = ''): T | undefined {
  try {
    const record = readData(JSON.parse(json)) as T | undefined
    return typeof record?.type === 'string' ? record : undefined
  } catch {
    return undefined
  }
}
