/*
 * Keeps the start reminders in memory and sends each as a site message. There is no timer: the
 * constructor hooks the check into the mall, so a message goes out the first time that hook runs
 * after it has fallen due.
 */
import type { Article } from '../../catalogue/catalogue'
import type { Context } from '../../context'
import { refuse, w } from '../../core/mall'
import type { Schedule } from './schedule'

interface Reminder {
  userId: number
  /**
   * The start is stored when the reminder is set. Sales repeat, so asking the schedule later could
   * give the start of another run.
   */
  article: Article
  /** The start of the sale, in ms. */
  start: number
  /**
   * A sent reminder stays in the map until the start, so that the app goes on showing it as set;
   * this flag keeps it from being sent twice.
   */
  sent: boolean
}

/** Start reminders: a site message shortly before the sale. One lasts until that sale starts. */
export class Reminders {
  /**
   * The key joins shopper and article, so a shopper has at most one reminder for an article.
   */
  private all = new Map<string, Reminder>()

  constructor(
    private context: Context,
    private schedule: Schedule,
  ) {
    context.mall.beforeEach(() => this.sendDue())
  }

  has(userId: number, article: Article): boolean {
    return this.all.has(`${userId}/${article.id}`)
  }

  set(userId: number, article: Article): void {
    const { stage, start } = this.schedule.saleOf(article)
    if (stage === 'selling') refuse('活动已开始', 'The sale has already started')
    if (stage === 'ended') refuse('活动已结束', 'The sale has ended')
    // Setting it again changes nothing. A fresh entry would have sent back at false and bring a
    // second message.
    if (!this.has(userId, article))
      this.all.set(`${userId}/${article.id}`, { userId, article, start, sent: false })
  }

  cancel(userId: number, article: Article): void {
    this.all.delete(`${userId}/${article.id}`)
  }

  /**
   * Deleting the current entry while looping is fine for a Map.
   */
  private sendDue(): void {
    const { mall, messages, catalogue } = this.context
    for (const [key, reminder] of this.all) {
      const { userId, article, start } = reminder
      // For a sale at 10:00 this is 09:55 for seckill and 09:57 for flash sale.
      const due = start - (article.source === 'seckill' ? 5 : 3) * 60_000
      if (!reminder.sent && due <= mall.now()) {
        reminder.sent = true
        const text = w(`您关注的「${article.name.zh}」即将开抢`, `${article.name.en} is about to go on sale`)
        // The message is given the due time rather than the present one, which may be much later
        // after a jump of the clock.
        messages.send(userId, 1, w('开抢提醒', 'Sale reminder'), text, catalogue.pageOf(article), due)
      }
      // Comes after the sending on purpose. If the clock jumps from 09:50 to 10:20, a reminder for
      // 10:00 is still sent and then dropped in the same pass.
      if (start <= mall.now()) this.all.delete(key)
    }
  }
}
