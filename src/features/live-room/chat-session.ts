import { phone, type ChatClient, type ChatMessage } from '@/phone'
import { CONNECTION_GIVEN_UP } from '@/phone/chat'
import { onRunEnd } from '@/runtime/run'

/** The login outlasts a room by this long, so that a swipe to the next one needs no new one. */
const LINGER_MS = 5000

/** `waiting`: the connection is being made, or made again. */
export type ChatState = 'waiting' | 'on' | 'off'

/** One room's use of the app's one chat client. */
export interface Seat {
  appId: string
  userId: string
  signature: string
  group: string
  /** A viewer joins the group under this name; the anchor is in it already. */
  nickname?: string
  onState(state: ChatState): void
  onMessages(batch: ChatMessage[]): void
}

let session:
  { appId: string; client: ChatClient; login: string; ready: boolean; off: (() => void)[] } | undefined
/** Commands name no room, so only one room at a time may listen. */
let seated: Seat | undefined
let linger: ReturnType<typeof setTimeout> | undefined

export const isSeated = (seat: Seat): boolean => seated === seat

/** Connects a room, in place of the one that was connected. */
export async function takeSeat(seat: Seat): Promise<void> {
  if (seated) leaveSeat(seated)
  clearTimeout(linger)
  seated = seat
  seat.onState('waiting')

  if (session?.appId !== seat.appId) {
    endSession()
    const made = await phone.messaging.createClient(seat.appId)
    if (seated !== seat) return
    if (!made.ok) return seat.onState('off')
    session ??= startSession(seat.appId, made.client)
  }
  const mine = session
  const login = `${seat.userId} ${seat.signature}`
  if (mine.login === login) return mine.ready ? join() : undefined

  const before = mine.login
  Object.assign(mine, { login, ready: false })
  if (before) await mine.client.logout()
  if (session !== mine || mine.login !== login) return
  const answer = await mine.client.login(seat.userId, seat.signature)
  // The next room tries again.
  if (!answer.ok && !mine.ready && mine.login === login) mine.login = 'failed'
}

export function leaveSeat(seat: Seat): void {
  if (seated !== seat) return
  seated = undefined
  seat.onState('off')
  if (session?.ready && seat.nickname !== undefined) void session.client.quitGroup(seat.group)
  linger = setTimeout(endSession, LINGER_MS)
}

/** Gives the text as it was sent, or nothing. */
export async function sendFrom(seat: Seat, text: string): Promise<string | undefined> {
  const answer = seated === seat ? await session?.client.sendText(seat.group, text) : undefined
  return answer?.ok ? answer.text : undefined
}

/** Signs out and drops the client; the next room makes a new one. */
export function endSession(): void {
  clearTimeout(linger)
  for (const off of session?.off ?? []) off()
  void session?.client.logout()
  session = undefined
}

onRunEnd(endSession)

function startSession(appId: string, client: ChatClient): NonNullable<typeof session> {
  const broke = (state: ChatState) => {
    started.ready = false
    seated?.onState(state)
  }
  const off = [
    client.on('ready', () => {
      started.ready = true
      void join()
    }),
    client.on('notReady', () => broke('waiting')),
    client.on('error', (code) => {
      if (code !== CONNECTION_GIVEN_UP) return
      started.login = 'failed'
      broke('off')
    }),
    client.on('messages', (batch) => seated?.onMessages(batch)),
  ]
  const started = { appId, client, login: '', ready: false, off }
  return started
}

async function join(): Promise<void> {
  const [seat, client] = [seated, session?.client]
  if (!seat || !client) return
  if (seat.nickname === undefined) return seat.onState('on')
  await client.setNickname(seat.nickname)
  if (seated !== seat) return
  const joined = await client.joinGroup(seat.group)
  if (seated === seat) seat.onState(joined.ok ? 'on' : joined.reason === 'failed' ? 'waiting' : 'off')
}
