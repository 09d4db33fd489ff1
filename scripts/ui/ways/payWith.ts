import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { minuteSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** What was asked for, and how much of its price the player had until then. */
interface Payment {
  time: number
  itemId: number
  owned: number
  unseen: string
}

/** Later he may have paid for something else on another device. */
const maxAgeSeconds = 10 * minuteSeconds

const kept = () => LocalDataMgr.getStrogeValueByKey(LocalDataMgr.unseenPayment, true)
const keep = (payment: string) => LocalDataMgr.setStrogeValueByKey(LocalDataMgr.unseenPayment, payment, true)

/**
 * Asks for what is paid with this item. Whoever loses the line meanwhile, or closes the page because nothing seems to
 * happen, reads afterwards that he has it, and does not pay again.
 */
export function payWith(itemId: number, ask: () => void, unseen = words_ch.purchase_unseen): void {
  const socket = WebSocketMgr.instance
  const payment = JSON.stringify({
    time: GameCore.serverTimeStamp,
    itemId,
    owned: UserDataMgr.getItemCount(itemId),
    unseen,
  } satisfies Payment)
  keep(payment)
  ask()
  const { question } = socket
  socket.whenAnswered(() => {
    if ((question?.hasArrived || socket.IsConnected) && kept() === payment) keep('')
  })
}

/** The player has logged in, and his purse is known. */
export function tellUnseenPayment(): void {
  const payment = keptPayment()
  if (!payment) return
  keep('')
  const { time, itemId, owned, unseen } = payment
  if (GameCore.serverTimeStamp > time + maxAgeSeconds) return
  if (UserDataMgr.getItemCount(itemId) < owned) GameCore.tellOnArrival(unseen)
}

function keptPayment(): Payment | null {
  try {
    return JSON.parse(kept() || 'null') as Payment | null
  } catch {
    return null
  }
}
