/*
 * Lists the designs that can be voted for, with the first of them shown apart on the podium.
 * WorkShopDataMgr holds the data; the window asks the server for it only when the list is marked
 * dirty, and otherwise draws at once. Later changes arrive through redraw, which either refreshes
 * the cards in place or builds them anew, depending on listInited. Choosing a god in the box
 * clears that flag, and clicking a card opens its details.
 */
import { BannerItemType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { HeroDesignItem } from '#features/workshop/card/HeroDesignItem'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { LeadingDesign } from './LeadingDesign'

/** All designs on which players may vote. */
export class HeroVoteWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemTypes = [BannerItemType.workshopScoreDesign, BannerItemType.workshopScoreVip]
  ctrl!: ListViewCtrl
  heroBox!: ComboBox
  nothingNode!: Node
  leader!: LeadingDesign
  /** The cards stay in their places until the player asks for others. */
  listInited = false

  override show(): void {
    super.show()
    const shop = WorkShopDataMgr.instance
    // Ids without a hero card are dropped, so the box offers no choice without a name.
    const heroes = shop.activityHeroIds.flatMap(value => {
      const hero = HeroDataMgr.getHeroCard(value)
      return hero ? [{ value, label: hero.Name }] : []
    })
    // The value 0 stands for all gods; redraw treats it as no filter.
    this.heroBox.init('', [{ label: words_ch.all, value: 0 }, ...heroes])
    this.heroBox.node.on('selectedChanged', this.onFilter, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, this.onList, this)
    this.redrawOn(GameCore.WORKSHOP_CHANGED)
    this.leader.show(shop.heroVoteList[0])
    // The answer to this request only ends the waiting in onList. Drawing is left to
    // WORKSHOP_CHANGED, registered above, so the registration has to come before the request.
    if (shop.voteListIsDirty) {
      this.awaitsAnswer = true
      GameCore.showLoading()
      WebSocketMgr.instance.ReqWorkShopHeroList()
    } else this.redraw()
  }

  private onList(): void {
    this.awaitsAnswer = false
    GameCore.hideLoading()
  }

  private onFilter(): void {
    this.listInited = false
    this.redraw()
  }

  protected override redraw(): void {
    const shop = WorkShopDataMgr.instance
    const { heroVoteList } = shop
    this.leader.show(heroVoteList[0])
    const isEmpty = heroVoteList.length === 0
    this.nothingNode.active = isEmpty
    // A new activity begins without the designs of the last one.
    if (this.listInited && !isEmpty) {
      // Only the data of each card is replaced, looked up by its design id. Order and filter stay
      // as they were, even if the votes have changed the ranking meanwhile.
      for (const node of this.ctrl.items) {
        const card = node.need(HeroDesignItem)
        card.heroData = shop.getWorkshopHeroInfo(card.designId)
      }
      return
    }
    this.ctrl.removeAllItems()
    // An empty list leaves this false, so the first designs to arrive later are built as cards and
    // not taken for a refresh.
    this.listInited = !isEmpty
    const wanted = this.heroBox.selectedValue
    const shown = heroVoteList.filter(({ hero_base_data }) => !wanted || hero_base_data?.hero_id === wanted)
    this.ctrl.addTiles(shown, design => this.cardOf(design))
  }

  /** Whoever comes to it late finds the votes of today. */
  private cardOf(design: gamedef.WorkshopHeroInfo): Node | null {
    const card = createPrefabNode('workshop/prefabs/heroDesignItem')?.need(HeroDesignItem)
    if (!card) return null
    // A design without base data gets 0 here, and open then ignores the click.
    card.heroId = design.hero_base_data?.hero_id ?? 0
    card.heroData = WorkShopDataMgr.instance.getWorkshopHeroInfo(design.design_id) ?? design
    card.node.on('click', () => this.open(card))
    return card.node
  }

  private open({ heroId, designId }: HeroDesignItem): void {
    if (!heroId) return
    WinMgr.showWin(WinMgr.HeroVotingInfo, WinMgr.Hide, heroId, designId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/heroVoteWin': []
  }
}
