/*
 * Shows the possible cards in a paged list, with a button to claim the gift and a panel of rules.
 * Opening the window subscribes to quest events, hands addPage to the list as the source of its
 * pages and draws the button. The button's visibility and the claim both go by the same quest from
 * QuestDataMgr, so they cannot refer to different gifts.
 */
import type { HandlerData } from '#common/HandlerData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Touch } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { questEvents } from '#features/quest/data/questEvents'
import { claimQuest } from '#features/quest/pieces/claimQuest'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** What players of the platform may find in their gift. */
const cards = [
  91000, 91001, 91002, 91003, 91013, 91014, 91015, 91021, 91022, 91023, 91024, 91026, 91030, 91031, 91032, 91034, 91035,
  91037, 91114, 91117,
]

/** A gift for those who play on one platform. */
export class WeGameRewardWin extends BaseWindow {
  override hideBanner = true
  /** The rules. */
  prompt!: Node
  promptBtn!: Node
  btnNode!: Node
  ctrl!: ListViewCtrl

  override show(closed: HandlerData | null = null): void {
    super.show()
    this._cb = closed
    this.redrawOn(...questEvents)
    // Listens in the capture phase, so the window hears of a touch before the node under it does,
    // and the rules close wherever in the window it lands.
    this.node.on('capture:touch-start', this.hideRules, this)
    this.ctrl.initPageList(cards.length, this.addPage, this)
    this.redraw()
  }

  /**
   * Adds the cards of the current page. With 20 cards and 18 to a page, page 0 takes the first 18
   * and page 1 the remaining two, 91114 and 91117; a page past the end adds nothing.
   */
  private addPage(): void {
    const { ctrl } = this
    const first = ctrl.pageIndex * ctrl.numPage
    for (const cardId of cards.slice(first, first + ctrl.numPage)) {
      const card = createBuildcard()?.need(BuildCardComp)
      // Without a card node the rest of the page is given up, and the content is not resized.
      if (!card) return
      Object.assign(card, { showOwnstatu: false, cardId })
      card.node.on('touch-end', card.showCardInfoWin, card)
      ctrl.addItem(card.node)
    }
    ctrl.resizeContent()
  }

  protected override redraw(): void {
    this.btnNode.active = UserDataMgr.questData.questIsComplete(QuestDataMgr.getWeGameQuest())
  }

  getReward(): void {
    claimQuest(QuestDataMgr.getWeGameQuest())
  }

  hdgz(): void {
    this.prompt.active = !this.prompt.active
  }

  /**
   * The rules button is left out on purpose: its touch would hide the panel and the click that
   * follows would open it again, so the button could never close it.
   */
  private hideRules({ target }: Touch): void {
    if (target !== this.promptBtn) this.prompt.active = false
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/wegameWin': [closed?: HandlerData]
  }
}
