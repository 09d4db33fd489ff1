/*
 * Shows up to three expeditions, each in the place that the server has given it. Updates of the
 * quests redraw all places, while the tick of each second goes straight to the visible items,
 * which then renew only their remaining time.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { SpiritExpeditionItem } from './SpiritExpeditionItem'

/** Guards the harbour. */
const harbourMaster = 46

/** The expeditions on which spirits can be sent. */
export class ExpeditionWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  bgImg!: RuntimeImg
  questContainer!: Node
  /** By the place that the server gives each quest. */
  expeditionComp1!: SpiritExpeditionItem
  expeditionComp2!: SpiritExpeditionItem
  expeditionComp3!: SpiritExpeditionItem

  override show(): void {
    this.banner_itemIds = [HeroSpiritDataMgr.globalData.QuestRefreshItem.Id]
    this.redrawOn(GameCore.NOTIFY_SPIRITQUEST_UPDATE)
    // Connected apart from redrawOn, so that a second passing does not hand out every quest again.
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    super.show()
  }

  override init(): void {
    this.bgImg.loadTransparentSkinById(harbourMaster, true)
    this.redraw()
  }

  private get expeditions(): SpiritExpeditionItem[] {
    return [this.expeditionComp1, this.expeditionComp2, this.expeditionComp3]
  }

  protected override redraw(): void {
    const quests = UserDataMgr.spiritData.questData?.quests ?? []
    this.expeditions.forEach((item, i) => {
      // Places on the server count from 1 and the list from 0: a quest with pos 2 goes to
      // expeditionComp2.
      const quest = quests.find(({ pos }) => pos === i + 1)
      item.node.active = !!quest
      // Set even when the id is the same, since the setter also draws the new status.
      if (quest) item.questId = quest.quest_id
    })
  }

  private onTick(): void {
    // A hidden item still holds its last quest id, so it is passed over.
    for (const item of this.expeditions) if (item.node.active) item.onTick()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/expeditionWin': Parameters<ExpeditionWin['show']>
  }
}
