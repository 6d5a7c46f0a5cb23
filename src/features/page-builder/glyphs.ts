import type { Component } from 'vue'
import Article from '~icons/ri/article-line'
import Balance from '~icons/ri/wallet-3-line'
import Box from '~icons/ri/box-3-line'
import Broadcast from '~icons/ri/broadcast-line'
import Building from '~icons/ri/building-line'
import Calendar from '~icons/ri/calendar-check-line'
import Chat from '~icons/ri/chat-smile-2-line'
import Coins from '~icons/ri/coins-line'
import Coupon from '~icons/ri/coupon-3-line'
import Crown from '~icons/ri/vip-crown-line'
import Exchange from '~icons/ri/exchange-funds-line'
import Faq from '~icons/ri/question-line'
import Feedback from '~icons/ri/feedback-line'
import Flash from '~icons/ri/flashlight-line'
import Gift from '~icons/ri/gift-line'
import Group from '~icons/ri/group-line'
import Heart from '~icons/ri/heart-line'
import History from '~icons/ri/history-line'
import Invite from '~icons/ri/user-add-line'
import Live from '~icons/ri/live-line'
import Message from '~icons/ri/message-2-line'
import More from '~icons/ri/apps-2-line'
import Navigation from '~icons/ri/navigation-line'
import Orders from '~icons/ri/file-list-3-line'
import Pin from '~icons/ri/map-pin-line'
import Plus from '~icons/ri/add-line'
import RedPacket from '~icons/ri/red-packet-line'
import Refund from '~icons/ri/refund-2-line'
import Scooter from '~icons/ri/e-bike-2-line'
import Service from '~icons/ri/customer-service-2-line'
import Settings from '~icons/ri/settings-4-line'
import Share from '~icons/ri/share-line'
import Store from '~icons/ri/store-2-line'
import Tag from '~icons/ri/price-tag-3-line'
import Timer from '~icons/ri/timer-flash-line'
import Tools from '~icons/ri/tools-line'
import Truck from '~icons/ri/truck-line'
import Trophy from '~icons/ri/trophy-line'

/** The icons that the mall names by the code points of its icon font. */
export const glyphs: Record<string, Component> = {
  e601: Settings,
  e602: Message,
  e603: Balance,
  e604: Box,
  e605: Truck,
  e606: Chat,
  e607: Refund,
  e608: Group,
  e609: Flash,
  e60a: Gift,
  e60b: Live,
  e60c: Scooter,
  e60d: Calendar,
  e60e: Share,
  e60f: Pin,
  e610: Heart,
  e611: Service,
  e612: Feedback,
  e613: Faq,
  e614: Crown,
  e615: Coupon,
  e616: RedPacket,
  e617: Coins,
  e618: Store,
  e619: Timer,
  e61a: Tag,
  e61b: Orders,
  e61c: Article,
  e61d: Invite,
  e61e: Exchange,
  e61f: Trophy,
  e620: History,
  e621: Broadcast,
  e622: Building,
  e623: Tools,
  e624: Navigation,
  e625: Plus,
  e6be: More,
}
