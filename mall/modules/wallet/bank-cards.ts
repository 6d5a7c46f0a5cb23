/*
 * Keeps users' bank cards in memory and answers the app's requests to list, show, save and delete
 * them. The routes take the user from the call, and BankCards checks that a card belongs to that
 * user before it is shown, replaced or removed. Records for the app are built from a card only on
 * the way out.
 */
import type { BankAccount, BankCard } from '@/records/withdrawal'
import { type Mall, refuse } from '../../core/mall'
import { paged } from '../../core/wire'

export interface Card {
  id: number
  userId: number
  bank: string
  holder: string
  number: string
  isDefault: boolean
}

const LONGEST_NAME = 60

export class BankCards {
  private all = new Map<number, Card>()

  constructor(private mall: Mall) {}

  /** The default card first, then the newest. */
  of(userId: number): Card[] {
    // Subtracting the flags puts true before false; among equals the higher id wins. Cards 3, 5
    // (default) and 8 come out as 5, 8, 3.
    return [...this.all.values()]
      .filter((card) => card.userId === userId)
      .sort((a, b) => Number(b.isDefault) - Number(a.isDefault) || b.id - a.id)
  }

  get(userId: number, id: number): Card {
    const card = this.all.get(id)
    // Another user's card gets the same refusal as a missing one. save and remove rely on this
    // check.
    return card?.userId === userId ? card : refuse('银行卡不存在', 'This bank card does not exist')
  }

  /** Adds a card, or replaces the user's card with this id. */
  save(card: Omit<Card, 'id'>, id = 0): Card {
    if (id) this.get(card.userId, id)
    if ([card.bank, card.holder].some((name) => !name || name.length > LONGEST_NAME))
      refuse('请填写正确的开户人和开户行', 'Please check the names of the holder and the bank')
    if (!/^\d{12,19}$/.test(card.number))
      refuse('银行卡号须为 12-19 位数字', 'A card number has 12 to 19 digits')
    // The card being replaced is left out, so saving it again with its old number is no duplicate.
    // Only this user's cards are compared.
    const others = this.of(card.userId).filter((other) => other.id !== id)
    if (others.some((other) => other.number === card.number))
      refuse('该银行卡已添加', 'You have already added this card')
    // Runs after the last refusal, so a failed save leaves the old default in place. It keeps a
    // user at one default card at most; having none is allowed.
    if (card.isDefault) for (const other of others) other.isDefault = false
    const saved = { ...card, id: id || this.mall.nextId() }
    this.all.set(saved.id, saved)
    return saved
  }

  remove(userId: number, id: number): void {
    // Removing the default card does not make another one the default.
    this.all.delete(this.get(userId, id).id)
  }
}

export const bankAccount = (card: Card): BankAccount => ({
  bank_name: card.bank,
  bank_account_name: card.holder,
  bank_account_number: card.number,
})

const cardRecord = (card: Card): BankCard => ({
  id: card.id,
  ...bankAccount(card),
  is_default: card.isDefault ? 1 : 0,
})

export function bankCardRoutes(mall: Mall, cards: BankCards): void {
  mall.on('app.user/bank_card/bank_list', (call) => ({
    bank_list: paged(cards.of(call.user).map(cardRecord), call.page()),
  }))

  mall.on('app.user/bank_card/bank_data', (call) => ({
    bank_data: cardRecord(cards.get(call.user, call.number('id'))),
  }))

  mall.on('app.user/bank_card/bankcard_save', (call) => {
    // Spaces are dropped before the check: "1234 5678 9012" is saved as 12 digits.
    const card = {
      userId: call.user,
      bank: call.text('bank_name'),
      holder: call.text('bank_account_name'),
      number: call.text('bank_account_number').replaceAll(' ', ''),
      isDefault: call.number('is_default') === 1,
    }
    const { id } = cards.save(card, call.number('id'))
    call.tell('保存成功', 'Saved')
    return { id }
  })

  mall.on('app.user/bank_card/bank_delete', (call) => {
    cards.remove(call.user, call.number('id'))
    call.tell('已删除', 'Deleted')
    return {}
  })
}
