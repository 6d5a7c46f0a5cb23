import type { Answer } from './answer'

/** A message as the messaging service delivers it. */
export interface ChatMessage {
  ID: string
  /** The id of a group, or of the user who gets it. */
  to: string
  from: string
  nick: string
  /** "C2C" when it was sent to one user. */
  conversationType: string
  /** A text, or a notice of the server to a group. */
  payload: { text?: string; operationType?: number; userDefinedField?: string }
}

/** What the sample mall's hub writes into its stream: first the key of the connection, then messages. */
export interface HubEvent {
  key?: string
  message?: ChatMessage
}

export interface ChatEvents {
  /** Signed in and connected, also after a break. Groups have to be joined again then. */
  ready(): void
  notReady(): void
  /** `CONNECTION_GIVEN_UP` also ends the readiness. */
  error(code: number): void
  messages(batch: ChatMessage[]): void
}

export const CONNECTION_GIVEN_UP = 2999

export interface ChatClient {
  on<E extends keyof ChatEvents>(event: E, listener: ChatEvents[E]): () => void
  /** Unless the signature is `refused`, the client goes on trying after a failure. */
  login(userId: string, signature: string): Promise<Answer>
  logout(): Promise<void>
  setNickname(nickname: string): Promise<Answer>
  joinGroup(groupId: string): Promise<Answer>
  quitGroup(groupId: string): Promise<Answer>
  /** Gives the text as it was sent. The sender does not receive it. */
  sendText(groupId: string, text: string): Promise<Answer<{ text: string }>>
}
