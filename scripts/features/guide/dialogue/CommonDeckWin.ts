/*
 * Shows the starting deck on cards borrowed from GameCore and gives them back when the window is
 * destroyed. During the tutorial, opening it also moves the guide one step on.
 */
import { GuideStepId } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The deck with which everybody begins. */
export class CommonDeckWin extends BaseWindow {
  override leadsOn = true
  override hideBanner = true
  override openingSound = ''
  titleImg!: RuntimeImg
  cardContainer!: Node
  confirmNode!: Node

  override show(): void {
    super.show()
    this.titleImg.load('guide/common_deck_title', true)
    const { guideData } = UserDataMgr
    if (!guideData.isFinishAll) {
      // The button gets its pointer before gotoNext announces the step, so that the pointer is
      // there to hear it.
      guideData.checkAndAddGuide(this.confirmNode, GuideStepId.commonDeck_2)
      guideData.gotoNext()
    }
    // Dealing stops at the first card that cannot be had; those already dealt stay.
    for (const cardId of GameCore.globalData.DefaultDeckCards) {
      const card = GameCore.getBuildCardNode()
      if (!card) return
      card.need(BuildCardComp).cardId = cardId
      this.cardContainer.addChild(card)
    }
  }

  override onDestroy(): void {
    // Looping over a copy keeps cards from being missed if returning one takes it out of the
    // children.
    for (const card of [...this.cardContainer.children]) GameCore.returnBuildCardNode(card)
    super.onDestroy()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/commonDeckWin': Parameters<CommonDeckWin['show']>
  }
}
