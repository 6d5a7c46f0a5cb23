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
