/*
 * Shows what a hero, skin or card costs in pieces and sends the request to make it. The show
 * methods pass through aim, which keeps the target and hands its cost to composeItemPack; that
 * setter fills the view. Item events run the same setter again with the kept cost, so bar and
 * button follow the player's stock. A click goes from the checks to a question, and only a yes
 * reaches send.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Progress } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gameconf } from '#schema/messages'
import { setButtonSkin } from '#ui/controls/buttons/buttonSkin'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { WinMgr } from '#ui/windows/WinMgr'

interface Target {
  kind: 'hero' | 'skin' | 'card'
  id: number
}

const replies = [
  ProtoBufId.CMSG_CRESPCOMPOSEBUILDCARD,
  ProtoBufId.CMSG_CRESPCOMPOSEHEROCARD,
  ProtoBufId.CMSG_CRESPCOMPOSEHEROSKIN,
] as const

/** What it costs to make a hero, a skin or a card out of pieces, and the button that does it. */
export class ComposeViewComp extends Component {
  notEnoughNode!: Node
  priceView!: PriceViewComp
  btn!: CommonBtn
  itemName!: Label
  /** How much of the price the player has. */
  share!: Progress
  private target: Target | null = null
  /**
   * Null while the target has no cost; refresh and clickCompose then do nothing.
   */
  private cost: ItemPair | null = null
  private upgrades = false

  override onLoad(): void {
    for (const reply of replies) WebSocketMgr.instance.on(reply, this.onReply, this)
    GameCore.on(GameCore.UPDATE_ITEM, this.refresh, this)
    GameCore.on(GameCore.DELETE_ITEM, this.refresh, this)
  }

  showHeroCompose(heroId: number): void {
    this.aim({ kind: 'hero', id: heroId }, HeroDataMgr.getHeroComposeItemPack(heroId))
  }

  showSkinCompose(skinId: number): void {
    this.aim({ kind: 'skin', id: skinId }, HeroDataMgr.getSkinComposeItemPack(skinId))
  }

  showBuildcardCompose(cardId: number): void {
    const row = CardDataMgr.GetBuildCardData(cardId)
    // An earlier card without a cost may have hidden the node, and aim itself only hides, so it is
    // shown again before aim decides.
    this.node.active = true
    // The cost is chosen here by the flag, so isUpgrade has to be set before this call; setting it
    // later changes the button but not the cost.
    this.aim({ kind: 'card', id: cardId }, this.upgrades ? row?.UpgradeToDynamicReqItem : row?.ComposeReqItem)
  }

  /**
   * Takes only the first pair of the pack. A missing or empty pack leaves no cost and hides the
   * view.
   */
  private aim(target: Target, [cost]: readonly ItemPair[] = []): void {
    this.target = target
    // Dropped first, or an item event could bring back the cost of the previous target.
    this.cost = null
    if (cost) this.composeItemPack = cost
    else this.node.active = false
  }

  /** A card is made animated in place of being made. */
  get isUpgrade(): boolean {
    return this.upgrades
  }
  set isUpgrade(upgrades: boolean) {
    this.upgrades = upgrades
    if (upgrades) setButtonSkin(this.btn, 2, words_ch.btl_upgrade)
    else setButtonSkin(this.btn, 1, words_ch.btl_compose)
  }

  set category(category: gameconf.RecruitCategoryType) {
    this.btn.labelstring = word(`compose_${category}`) ?? ''
  }

  set composeItemPack(cost: ItemPair) {
    const { Id, Count } = cost
    // Kept before the lines below, because missing reads it. With 12 of 30 pieces the share is
    // 0.4, missing is 18 and the short mark shows. With 45 of 30 the share is 1.5, as nothing caps
    // it here, and missing stays 0.
    this.cost = cost
    this.priceView.itemId = Id
    this.priceView.price = Count
    this.itemName.text = ItemDataMgr.getItemDataById(Id)?.Name ?? ''
    this.share.value = UserDataMgr.getItemCount(Id) / Count
    this.notEnoughNode.active = this.missing > 0
    // Pieces of skins are on sale.
    this.btn.interactable = this.missing === 0 || this.target?.kind === 'skin'
  }

  private get missing(): number {
    return this.cost ? Math.max(0, this.cost.Count - UserDataMgr.getItemCount(this.cost.Id)) : 0
  }

  private refresh(): void {
    // Assigning the same cost looks idle, but the setter counts the player's pieces again.
    if (this.cost) this.composeItemPack = this.cost
  }

  clickCompose(): void {
    const { target, cost, missing } = this
    const item = ItemDataMgr.getItemDataById(cost?.Id ?? 0)
    const name = target && this.nameOf(target)
    if (!target || !cost || !name) return
    // Comes before the check for pieces: whoever lacks the plain skin reads how to get it and is
    // not led to buy pieces first.
    if (target.kind === 'skin' && UserDataMgr.skinData.lacksPlainOf(target.id)) {
      GameCore.addActionInfo(HeroDataMgr.getHeroSkinData(target.id)?.HowToGet ?? '')
      return
    }
    if (target.kind === 'skin' && missing > 0) {
      // Only the gap is asked for: a price of 30 with 12 in stock opens the quick purchase for 18.
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item?.TargetShopItemId, cost.Id, missing)
      return
    }
    // Fixed before the question opens, like target, so the answer acts on what was asked even if
    // the view has moved on to something else by then.
    const isUpgrade = target.kind === 'card' && this.upgrades
    WinMgr.ask(
      StringUtils.Format(
        isUpgrade ? words_ch.upgrade_confirm : words_ch.compose_confirm,
        cost.Count,
        item?.Name ?? '',
        name,
      ),
      () => this.send(target, isUpgrade),
    )
  }

  private nameOf({ kind, id }: Target): string | undefined {
    if (kind === 'hero') return HeroDataMgr.getHeroCard(id)?.Name
    return (kind === 'skin' ? HeroDataMgr.getHeroSkinData(id) : CardDataMgr.GetBuildCardData(id))?.Name
  }

  /**
   * An upgrade names both cards, the plain one and its animated twin; the other requests need just
   * the id of what is made.
   */
  private send({ kind, id }: Target, isUpgrade: boolean): void {
    const socket = WebSocketMgr.instance
    if (kind === 'hero') socket.ReqComposeHeroCard(id)
    else if (kind === 'skin') socket.ReqComposeHeroSkin(id)
    else if (isUpgrade) socket.ReqUpgradeBuildCard(id, CardDataMgr.getDynamicBuildCardId(id))
    else socket.ReqComposeBuildcard(id)
  }

  private onReply({ error_code }: { error_code: number }): void {
    if (error_code) this.btn.interactable = true
  }
}
