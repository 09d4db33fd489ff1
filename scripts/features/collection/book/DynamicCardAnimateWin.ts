import { CardDataMgr } from '#common/tables/CardDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import type { Label, Node, Sprite, Touch } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Cards whose great moment is another one than that of all others. */
const lightningStorm = 38
const pandorasBox = 28

/** Shows how an animated card moves, in the hand and when it is played. */
export class DynamicCardAnimateWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''
  cardSpine!: RuntimeSpine
  frame!: Sprite
  cardName!: Label
  effectSpine!: RuntimeSpine
  /** The player looks at the plain card. */
  promptNode!: Node

  override show(cardId: number): void {
    super.show()
    const row = CardDataMgr.GetBuildCardData(cardId)
    if (!row) return
    const { TemplateId: id, IsDynamic, Name, Quality } = row
    this.frame.picture = CardDataMgr.getCardQualityRes(Quality)
    this.cardName.text = Name
    this.promptNode.active = !IsDynamic
    this.cardSpine.loadAndPlay(`card/${id}/${id}`, 'animation', true)
    const effect = `battle/card/card_${id}/card_${id}${id === lightningStorm ? 'big' : '_dynamic'}`
    const animation = id === pandorasBox ? 'effected' : 'animation'
    this.effectSpine.loadAndPlay(effect, animation, true, null, true, `effect_card_${id}`)
  }

  override onClose(touch?: Touch): void {
    super.onClose(touch)
    AudioMgr.inst.stopEffect()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/dynamicCardAnimateWin': Parameters<DynamicCardAnimateWin['show']>
  }
}
