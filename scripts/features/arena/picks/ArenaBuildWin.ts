/*
 * Runs the picking stage of an arena run: the player chooses a god, then cards one by one, and the
 * full deck is gathered up before the window closes. A pick is sent to the server, and updateView
 * redraws from the stored run when the next offers arrive. A complete deck takes another path,
 * from onArenaData through gather to onClose. On native builds a tap opens the info window of the
 * god or card; elsewhere the confirm button sends the pick.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, type Label, type Node } from '#engine'
import { defaultsOf } from '#features/collection/hero/heroValues'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { convertionNotchScreen } from '#ui/motion/geometry'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ArenaDeckRow } from './ArenaDeckRow'
import type { ArenaOffers } from './ArenaOffers'
import type { deskAnimation } from './deskAnimation'

const { HERO, BUILD_CARD } = cmsg.CNotifyArenaSelectData.SelectType
const { ARENA_STATUS_SEL_HERO, ARENA_STATUS_SEL_BUILD_CARD } = gamedef.ArenaStatus
const { arenaRefreshItemId } = GameCore
const lastLookSeconds = 0.2
/**
 * Equals the last key time of the gather clip in arenaBuildWin.layout.ts. Change both together, or
 * the window closes too early or too late.
 */
const gatheringSeconds = 1.67

/** Where an arena run gets its god and its cards, one pick after another. */
export class ArenaBuildWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemIds = [arenaRefreshItemId]
  bgImg!: RuntimeImg
  backNode!: Node
  titleLabel!: Label
  promptLabel!: Label
  offers!: ArenaOffers
  deck!: ArenaDeckRow
  selectedHero!: HeroItemComp
  confirmBtn!: CommonBtn
  deskAniNode!: deskAnimation
  iconRefresh!: Node
  private modeId = 0

  override show(modeId: number): void {
    super.show()
    this.modeId = modeId
    this.backNode.active = UserDataMgr.guideData.isFinishAll
    this.bgImg.load('popup/bg_battle', true)
    this.deskAniNode.node.active = false
    this.deck.node.scale = convertionNotchScreen(0.9, 0.85)
    // Phones show what is tapped in its own window, and pick it there.
    this.confirmBtn.node.active = !GameCore.isNative
    this.offers.node.on('picked', this.onPicked, this)
    // updateView takes nothing from the notice itself but reads the stored run, so the store must
    // have taken in the same notice first.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYARENASELECTDATA, this.updateView, this)
    GameCore.on(GameCore.ARENA_DATA, this.onArenaData, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.comeBack, this)
    this.updateView()
  }

  get arenaType(): number {
    return ModeDataMgr.getArenaDataByModeId(this.modeId)?.ArenaType ?? 0
  }

  /**
   * Looked up anew at each read, so the window keeps no copy that could grow stale when a sync
   * replaces the data.
   */
  private get run(): cmsg.CNotifyUserData.ArenaData | undefined {
    return UserDataMgr.arenaData.getArenaDataByType(this.arenaType)
  }

  /**
   * A hero id of 0 means that the god is still to be picked; any other id moves the window on to
   * cards. Without base data the view stays as it was.
   */
  private updateView(): void {
    const { run, offers, deck } = this
    const base = run?.base_data
    if (!base) return
    // New offers come without a choice, so confirming stays locked until onPicked.
    this.confirmBtn.interactable = false
    this.iconRefresh.active = base.status <= ARENA_STATUS_SEL_HERO
    this.selectedHero.node.active = base.hero > 0
    if (!base.hero) {
      this.titleLabel.text = words_ch.arena_selecthero
      this.promptLabel.text = words_ch.arena_selecthero_prompt
      deck.clear()
      offers.showHeroes(run.wait_select_hero?.hero_ids ?? [])
      return
    }
    this.selectedHero.enableTips = !GameCore.isNative
    this.selectedHero.heroId = base.hero
    this.titleLabel.text = words_ch.arena_selectcard
    this.promptLabel.text = words_ch.arena_selectcard_prompt
    const cards = run.wait_select_build_card?.card_ids ?? []
    const god = defaultsOf(base.hero)
    // Must be asked before showBuildCard fills the row below. An empty row means that no cards
    // were drawn here yet, as on opening or right after the god was picked, so there is nothing to
    // burn.
    if (deck.isFilled) offers.playBurnout(cards, god)
    else offers.showCards(cards, god)
    this.showBuildCard(base)
  }

  private showBuildCard({ build_cards }: gamedef.ArenaBaseData): void {
    this.deck.show(build_cards, ModeDataMgr.getArenaDataByModeId(this.modeId)?.BuildCardCount ?? 0)
  }

  // Picks

  private onPicked(): void {
    this.confirmBtn.interactable = true
    // In a browser the pick ends here and waits for the confirm button.
    if (!GameCore.isNative) return
    const { hero, card } = this.offers
    if (hero) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, hero.heroId, this.arenaType)
    else if (card) {
      openCardInfo(card.node, { tmplId: card.templateId, isDynamic: card.isDynamic }, this.arenaType)
    }
  }

  /**
   * Sends the id with its kind, since gods and cards share one request. Without a choice nothing
   * is sent. The view changes when the server answers, not here.
   */
  onConfirmClick(): void {
    const { hero, card } = this.offers
    if (hero) WebSocketMgr.instance.ReqArenaSelect(hero.heroId, HERO, this.arenaType)
    else if (card) WebSocketMgr.instance.ReqArenaSelect(card.cardId, BUILD_CARD, this.arenaType)
  }

  showHeroInfo(): void {
    if (GameCore.isNative) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this.selectedHero.heroId)
  }

  onClickArenaChange(): void {
    const item = ItemDataMgr.getItemDataById(arenaRefreshItemId)
    // Without a refresh item the player is offered one to buy, and the gods stay. With one, the
    // request goes out after the player agrees.
    if (!UserDataMgr.itemData.getItemCount(arenaRefreshItemId)) {
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item?.TargetShopItemId, arenaRefreshItemId, 1)
      return
    }
    WinMgr.ask(StringUtils.Format(words_ch.arena_refresh, item?.Name ?? ''), () =>
      WebSocketMgr.instance.ReqArenaChangeHeroList(),
    )
  }

  clickBack(): void {
    WinMgr.ask(words_ch.arena_build_closeconfirm, () => this.onClose())
  }

  /** The last pick may have arrived while its answer was lost. Otherwise the player goes on choosing. */
  private comeBack(): void {
    const { run, offers } = this
    // The joined ids compare both content and order: offers 3, 7, 9 against the same three on
    // screen give "3,7,9" twice, so the view and the player's choice stay. A missing list differs
    // from the empty string of an empty row and leads to updateView.
    const offered = run?.base_data?.hero ? run.wait_select_build_card?.card_ids : run?.wait_select_hero?.hero_ids
    if (this.isComplete) this.onArenaData()
    else if (offered?.join() !== offers.ids.join()) this.updateView()
  }

  // The deck is complete

  private get isComplete(): boolean {
    // A run without a status counts as 0, which is not complete.
    return (this.run?.base_data?.status ?? 0) > ARENA_STATUS_SEL_BUILD_CARD
  }

  /**
   * Arena data may also change in the middle of the picks; such calls end at the check. For a
   * complete deck the last card is drawn first and seen for a moment before the gathering starts.
   */
  private onArenaData(): void {
    const base = this.run?.base_data
    if (!base || !this.isComplete) return
    // showCards reads this flag, so cards that still come after a burn under way get no shine.
    this.offers.shines = false
    this.confirmBtn.interactable = false
    this.showBuildCard(base)
    this.after(lastLookSeconds, () => this.gather())
  }

  private gather(): void {
    const { deck, deskAniNode } = this
    this.offers.clear()
    // Places without a card have no BuildCardComp and drop out, so the pictures follow the order
    // of the cards.
    const cards = deck.deckContent.node.children.flatMap(node => node.get(BuildCardComp) ?? [])
    deskAniNode.setCardImg = cards.map(({ img }) => img.picture)
    // The drawn copies take the scale of the row they replace, so that the cards do not change
    // size at the swap.
    deskAniNode.node.scale = deck.node.scale
    deskAniNode.node.active = true
    deck.node.active = false
    deskAniNode.node.need(Clips).play('gather')
    this.after(gatheringSeconds, () => this.onClose())
  }

  /** The cards are needed elsewhere. */
  protected override destoryNode(): void {
    // Both rows give their borrowed card nodes back before the window goes; destroyed with the
    // window, these could not be used again.
    this.offers.clear()
    this.deck.clear()
    super.destoryNode()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/arena/arenaBuildWin': Parameters<ArenaBuildWin['show']>
  }
}
