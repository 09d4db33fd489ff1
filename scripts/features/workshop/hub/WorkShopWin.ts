/*
 * Runs the four tabs of the workshop hub. A change of tab clears the strip, asks the server for
 * votes if they are out of date, and redraws; redraw() turns the store into a list of Shown
 * entries, and drawCards() rebuilds the strip only when that list names other cards. Two states
 * outlast a single redraw: isAsking, which holds back the notice of an empty list, and stripX, the
 * place the strip is heading for. Newly approved gods stay in the store's set until their new card
 * is on the strip, and are then celebrated once.
 */
import { BannerItemType, WarningType } from '#common/GameEnum'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { type Button, type Label, type Node, stopTweens, type Touch, tween } from '#engine'
import { HeroDesignItem } from '#features/workshop/card/HeroDesignItem'
import { heroOf, WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ApprovedGod } from './ApprovedGod'

/**
 * The values start at 1 and are part of text keys and picture names, as in workshop_tab_2. Indices
 * of the tab group start at 0, so index 0 is TAB_1.
 */
enum Tab {
  TAB_1 = 1,
  TAB_2 = 2,
  TAB_3 = 3,
  TAB_4 = 4,
}

/** A card of the strip: of a god, or of a design of his. */
interface Shown {
  heroId: number
  /**
   * Decides where a click leads: with a design to the voting details, without one to the god
   * himself.
   */
  design?: gamedef.WorkshopHeroInfo
  isInReview?: boolean
}

const ofDesign = (design: gamedef.WorkshopHeroInfo): Shown => ({ heroId: heroOf(design), design })
/** Cards stand this far below the strip. */
const cardY = -220
const slideSeconds = 0.15

/** The home of the workshop: gods to design, the player's own designs and votes, and whether he may design at all. */
export class WorkShopWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemTypes = [BannerItemType.workshopScoreDesign, BannerItemType.workshopScoreVip]
  tabGroup!: TabGroup
  tabTitle!: RuntimeImg
  heroArea!: Node
  strip!: Node
  prevBtn!: Button
  nextBtn!: Button
  voteNode!: Node
  /** The mark of an empty list. */
  nothingNode!: Node
  nothingLabel!: Label
  /** For whoever may design and has not yet. */
  toDesign!: Node
  permissionNode!: Node
  /** Beside the news that the player may design. */
  designBtn!: Node
  statusLabel!: Label
  approvedGod!: ApprovedGod
  /** Cards that need no paging. */
  readonly pageCount = 4
  /**
   * Both the width given to each card and the length of one slide, so a slide moves the strip by
   * exactly one card.
   */
  readonly _distancex = 250
  private _tween: ReturnType<typeof tween> | null = null
  /**
   * Where the strip is going, not where it is during a slide. It is 0 at the start and falls by
   * one card's width for each step forward.
   */
  private stripX = 0
  /** The list of votes is on its way. */
  private isAsking = false
  /**
   * The key remembers what a card was built for, so the next list can be compared with it.
   */
  private cards: { key: string; item: HeroDesignItem }[] = []

  override onEnable(): void {
    super.onEnable()
    // What was approved behind other windows is celebrated now.
    this.redrawSoon()
  }

  override show(): void {
    super.show()
    this.redrawOn(GameCore.WORKSHOP_CHANGED)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, this.onVoteList, this)
    // The listeners stand before init(), so a tab change reported from there reaches
    // onTabChanged().
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = [Tab.TAB_1, Tab.TAB_2, Tab.TAB_3, Tab.TAB_4]
    this.tabGroup.init(
      tabs.map(value => ({ value, label: word(`workshop_tab_${value}`) ?? '', needWarning: value === Tab.TAB_2 })),
      0,
      false,
    )
  }

  private get tab(): Tab {
    return this.tabGroup.selectedValue
  }

  private onTabChanged(): void {
    const { tab } = this
    if (tab === Tab.TAB_4 || this.hasActivity) this.tabTitle.load(`workshop/workshop_tab_${tab}`, true)
    this.clearStrip()
    this.approvedGod.leave()
    const shop = WorkShopDataMgr.instance
    // Votes fill TAB_3 and also the approved designs in TAB_2, but someone who is no designer has
    // none of the latter to wait for.
    const needsVotes = tab === Tab.TAB_3 || (tab === Tab.TAB_2 && shop.isDesigner)
    if (needsVotes && this.hasActivity && shop.voteListIsDirty) {
      this.isAsking = true
      WebSocketMgr.instance.ReqWorkShopHeroList()
    }
    // isAsking stays true while the player visits other tabs; the window waits visibly only on a
    // tab that needs the answer.
    this.awaitsAnswer = needsVotes && this.isAsking
    this.redraw()
  }

  /** The designs may have changed places: the strip begins anew. */
  private onVoteList({ error_code }: cmsg.CRespWorkshopHeroList): void {
    this.isAsking = this.awaitsAnswer = false
    // The first and last tabs show nothing from the votes, so their content and scroll position
    // are left alone.
    if (error_code || this.tab === Tab.TAB_1 || this.tab === Tab.TAB_4) return
    this.clearStrip()
    this.redraw()
  }

  private get hasActivity(): boolean {
    return !!WorkShopDataMgr.instance.baseInfo?.activity_id
  }

  /**
   * Hides the notice of an empty list first; shown() turns it on again through orNothing() if it
   * applies. Without an activity no cards are drawn and that notice stays off.
   */
  protected override redraw(): void {
    const { tab, hasActivity } = this
    const isPermission = tab === Tab.TAB_4
    this.permissionNode.active = isPermission
    this.heroArea.active = !isPermission
    this.voteNode.active = tab !== Tab.TAB_2 || !hasActivity
    this.nothingNode.active = false
    if (isPermission) this.drawPermission()
    else this.drawCards(hasActivity ? this.shown() : [])
    // New votes bring new cards.
    if (tab === Tab.TAB_2 && !this.isAsking && this.node.shown) this.celebrate()
    // On TAB_2 the news is celebrated, so the warning on its tab is only for the other tabs.
    const hasNews = tab !== Tab.TAB_2 && WorkShopDataMgr.instance.newlyApproved.size > 0
    this.tabGroup.setWarningActive(Tab.TAB_2, hasNews ? WarningType.Warning : WarningType.None)
  }

  private celebrate(): void {
    const { newlyApproved } = WorkShopDataMgr.instance
    for (const { item } of this.cards) {
      // delete() is true only if the id was still in the set, so further redraws do not repeat the
      // scene. A card without a design is passed over and leaves its id there for the new card.
      if (item.designId && newlyApproved.delete(item.heroId)) this.approvedGod.arrive(item.heroId, item.node)
    }
  }

  private shown(): Shown[] {
    const shop = WorkShopDataMgr.instance
    if (this.tab === Tab.TAB_1) return shop.activityHeroIds.map(heroId => ({ heroId }))
    // orNothing() also sets the notice and its text, so calling shown() changes what is on screen.
    if (this.tab === Tab.TAB_3) return this.orNothing(shop.myVoteHeroes.map(ofDesign), words_ch.myDesign_noVoteprompt)
    // Certain at once: this needs no answer from the server.
    if (!shop.isDesigner) return this.orNothing([], words_ch.myDesign_noAuthprompt, true)
    const approved = shop.mydesignHeroes.map(ofDesign)
    // Whoever has been approved keeps his card until the votes have come with the new one.
    const onTheWay = [...shop.newlyApproved].filter(id => !approved.some(({ heroId }) => heroId === id))
    // Say god 3 has an approved design in the votes, 5 is submitted, and 3 and 8 are newly
    // approved. Only 8 is then on the way, and the strip shows 3, then 5 and 8 as in review.
    const waiting = [...shop.getDesignHeroesSubmit().map(heroOf), ...onTheWay]
    const cards = [...approved, ...waiting.map(heroId => ({ heroId, isInReview: true }))]
    return this.orNothing(cards, words_ch.myDesign_noneprompt)
  }

  /** Nobody is told that there is nothing as long as the server has not said so. */
  private orNothing(list: Shown[], text: string, isCertain = !this.isAsking): Shown[] {
    // An empty list while the request is running shows no notice; the answer redraws and settles
    // it.
    this.nothingNode.active = isCertain && list.length === 0
    this.nothingLabel.text = text
    this.toDesign.active = this.tab === Tab.TAB_2 && WorkShopDataMgr.instance.isDesigner
    return list
  }

  // The strip

  private clearStrip(): void {
    for (const { item } of this.cards) item.node.destroy()
    this.cards = []
    // A slide still running would go on moving the strip after it has been set back to 0.
    stopTweens(this.strip)
    this.stripX = 0
    Object.assign(this.strip, { x: 0, width: 0 })
  }

  /** The same cards stay where the player has moved them. */
  private drawCards(list: Shown[]): void {
    // A card without a design counts as design 0: god 12 in review gives 12_0_true. When his
    // design arrives the key changes and the strip is rebuilt.
    const keyOf = ({ heroId, design, isInReview }: Shown) => `${heroId}_${design?.design_id ?? 0}_${!!isInReview}`
    const keys = list.map(keyOf)
    if (keys.join() !== this.cards.map(({ key }) => key).join()) {
      this.clearStrip()
      // The old cards are destroyed first, so this list holds only the cards now on the strip.
      this.cards = list.flatMap((shown, i) => {
        const item = createPrefabNode('workshop/prefabs/heroDesignItem')?.need(HeroDesignItem)
        if (!item) return []
        // Cards are centred in their share of the strip: 125, 375, 625 and so on.
        Object.assign(item.node, { name: `card_${i}`, x: this._distancex * (i + 0.5), y: cardY })
        item.stand.active = true
        // Holds on to the entry the card was built from. Later redraws keep the card only if god
        // and design id are the same, and open() uses nothing else.
        item.node.on('click', () => this.open(shown))
        this.strip.addChild(item.node)
        return { key: keyOf(shown), item }
      })
      this.strip.width = this._distancex * this.cards.length
    }
    // Kept cards are filled again too, since a design may have changed while its key did not.
    list.forEach((shown, i) => {
      const item = this.cards[i]?.item
      if (item) this.fill(item, shown)
    })
    this.drawArrows()
  }

  private fill(item: HeroDesignItem, { heroId, design, isInReview }: Shown): void {
    item.isMyDesign = this.tab === Tab.TAB_2
    item.isMyVote = this.tab === Tab.TAB_3
    if (isInReview) item.heroIdInReview = heroId
    else item.heroId = heroId
    // Also set when there is no design, so that nothing from an earlier filling remains.
    item.heroData = design
    if (this.tab === Tab.TAB_1) item.hideAttri()
  }

  private open({ heroId, design }: Shown): void {
    if (design) WinMgr.showWin(WinMgr.HeroVotingInfo, WinMgr.Hide, heroId, design.design_id)
    else WinMgr.showWin(WinMgr.HeroDesignInfo, WinMgr.None, heroId)
  }

  private drawArrows(): void {
    // A stripX of 0 is the first card, so there is nothing to go back to.
    this.prevBtn.node.active = this.stripX < 0
    const hasMore = this.cards.length > this.pageCount
    // Measured at the end of the slide. If the area were 1000 wide, six cards (1500) would allow
    // two steps: at -500 the rest is 1000, no longer more than the area, and the arrow goes.
    this.nextBtn.node.active = hasMore && this.strip.width + this.stripX > this.heroArea.width
  }

  clickPrev(): void {
    this.slide(this._distancex)
  }

  clickNext(): void {
    this.slide(-this._distancex)
  }

  private slide(way: number): void {
    // The new slide takes over from wherever the old one had got to. stripX has already counted
    // the earlier tap, so two quick taps forward end at -500, not -250.
    this._tween?.stop()
    this.stripX += way
    this._tween = tween(this.strip).to(slideSeconds, { x: this.stripX }).start()
    this.drawArrows()
  }

  // What else there is

  private drawPermission(): void {
    const { applyStatu, isDesigner } = WorkShopDataMgr.instance
    this.designBtn.active = isDesigner
    // Moves aside to make room for the button, which only a designer sees.
    this.statusLabel.node.x = isDesigner ? -130 : 0
    // Status 0 has no label; other values choose their text by number, and a missing text leaves
    // it blank.
    this.statusLabel.node.active = applyStatu > 0
    this.statusLabel.text = word(`herodesign_permission_statu${applyStatu}`) ?? ''
  }

  /** Every god that can be designed leads into the editor. */
  clickDesign(): void {
    this.tabGroup.selectTabByIndex(0)
    GameCore.addActionInfo(words_ch.workshop_choose_god)
  }

  clickVote(): void {
    WinMgr.showWin(WinMgr.HeroVote, WinMgr.Hide)
  }

  clickHelp(): void {
    WinMgr.showWin(WinMgr.workhelpWin, WinMgr.Hide)
  }

  /** The workshop ends with its hub. */
  override onClose(touch?: Touch): void {
    super.onClose(touch)
    GameCore.gotoLobby()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/workshopWin': []
  }
}
