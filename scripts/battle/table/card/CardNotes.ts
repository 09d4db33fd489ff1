import type { Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { CardBanComp } from './CardBanComp'
import { CardConvertView } from './CardConvertView'
import { CardUseInfo } from './CardUseInfo'

/** What is written over a card: for how long it is banned, as what it is played, who used it on whom. */
export class CardNotes {
  private ban: CardBanComp | null = null
  private convertView: CardConvertView | null = null
  private useInfo: CardUseInfo | null = null

  constructor(private readonly body: () => Node) {}

  showBan(turns: number): void {
    if (turns > 0) {
      this.ban ??= this.write('prefabs/game/cardBanView', CardBanComp)
      if (this.ban) this.ban.turnRemain = turns
    } else {
      this.ban?.hide()
      this.ban = null
    }
  }

  /** The name of the card as which it is played, or nothing. */
  showConverted(name: string): void {
    if (name) this.convertView ??= this.write('prefabs/game/cardConvertView', CardConvertView)
    if (!this.convertView) return
    this.convertView.node.active = name !== ''
    this.convertView.label = name
  }

  showUse(cardId: number, notice: logicmsg.CNotifyUseCard | null): void {
    this.useInfoOf(cardId)?.setUseCard(notice)
  }

  showMove(cardId: number, notice: logicmsg.CNotifyMoveCard, roleId: number): void {
    this.useInfoOf(cardId)?.setMoveCard(notice, roleId)
  }

  private useInfoOf(cardId: number): CardUseInfo | null {
    this.useInfo ??= this.write('prefabs/game/cardUseInfo', CardUseInfo)
    if (this.useInfo) this.useInfo.cardId = cardId
    return this.useInfo
  }

  private write<C extends CardBanComp | CardConvertView | CardUseInfo>(prefab: string, type: new () => C): C | null {
    const made = createPrefabNode(prefab)
    return made && this.body().addChild(made).need(type)
  }
}
