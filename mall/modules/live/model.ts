/*
 * Builds the live services in the order in which they need each other: anchors and the hub first,
 * then rooms, then the records that read all three. They share one hub.
 */
import type { Context } from '../../context'
import referral from '../referral'
import { Anchors } from './anchors'
import { Hub } from './hub'
import { LiveRecords } from './records'
import { Rooms } from './rooms'

/** The module's services, on which all its routes stand. */
export type Live = ReturnType<typeof createLive>

export function createLive(context: Context) {
  const hub = new Hub()
  const anchors = new Anchors(context, context.use(referral).promoters)
  const rooms = new Rooms(context, anchors, hub)
  return { hub, anchors, rooms, records: new LiveRecords(context, anchors, rooms, hub) }
}
