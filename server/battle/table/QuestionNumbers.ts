import { logicmsg, type MessageType } from '#schema/messages'
import type { Game } from '#server/battle/Game'
import type { Ask } from '#server/battle/state/asks'

const asking = new Set<MessageType>([
  logicmsg.CNotifyPhaseWait,
  logicmsg.CNotifyTriggerSpell,
  logicmsg.CAskCancelCardEffect,
  logicmsg.CAskDyingHelp,
  logicmsg.CAskChooseUseCard,
  logicmsg.CAskChooseCard,
  logicmsg.CAskOperate,
  logicmsg.CAskSelectHero,
  logicmsg.CAskBanHero,
])

/** An answer names its question: it may come when the server has answered that and asks something else. */
export class QuestionNumbers {
  private readonly numbers = new WeakMap<Ask, number>()
  private last = 0

  constructor(private readonly game: Game) {}

  /** Of the question that waits for answers, or 0. */
  get present(): number {
    const { ask } = this.game
    if (ask && !this.numbers.has(ask)) this.numbers.set(ask, ++this.last)
    return (ask && this.numbers.get(ask)) ?? 0
  }

  /** The message with the number, if it asks something. */
  addTo(type: MessageType, message: object): object {
    return asking.has(type) ? { ...message, question: this.present } : message
  }
}
