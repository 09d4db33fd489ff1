import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** What was asked for, and how much of its price the player had until then. */
interface Payment {
  itemId: number
  owned: number
  unseen: string
}

const kept = () => LocalDataMgr.getStrogeValueByKey(LocalDataMgr.unseenPayment, true)
const keep = (payment: string) => LocalDataMgr.setStrogeValueByKey(LocalDataMgr.unseenPayment, payment, true)

/**
 * Asks for what is paid with this item. Whoever loses the line meanwhile, or closes the page because nothing seems to
 * happen, reads afterwards that he has it, and does not pay again.
 */
export function payWith(itemId: number, ask: () => void, unseen = words_ch.purchase_unseen): void {
  const socket = WebSocketMgr.instance
  const payment = JSON.stringify({ itemId, owned: UserDataMgr.getItemCount(itemId), unseen } satisfies Payment)
  keep(payment)
  ask()
  const { question } = socket
  socket.whenAnswered(() => {
    if ((question?.hasArrived || socket.IsConnected) && kept() === payment) keep('')
  })
}

/** The player has logged in, and his purse is known. */
export function tellUnseenPayment(): void {
  const payment = kept()
  if (!payment) return
  keep('')
  const { itemId, owned, unseen } = JSON.parse(payment) as Payment
  if (UserDataMgr.getItemCount(itemId) < owned) GameCore.tellOnArrival(unseen)
}
