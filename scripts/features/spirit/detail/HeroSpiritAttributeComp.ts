import { UIEffectName } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Layout, Node } from '#engine'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritSkillItem, createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { itemLook } from '#ui/tiles/items/itemLook'
import { buyMissing } from '#ui/ways/buyMissing'
import { WinMgr } from '#ui/windows/WinMgr'
import type { HeroSpiritSpellView } from './HeroSpiritSpellView'
import { SpiritLevelView } from './SpiritLevelView'
import { spellRows } from './spellRows'

const { ITHeroSpiritExp, ITHeroSpiritReshape } = gameconf.ItemType
const { HERO_SPIRIT_STATUS_QUEST, HERO_SPIRIT_STATUS_GUARD_TREASURY, HERO_SPIRIT_STATUS_OG_EXPEL } =
  gamedef.HeroSpiritStatus

const whereabouts: Record<number, string> = {
  [HERO_SPIRIT_STATUS_QUEST]: words_ch.herospirit_yuanzeng,
  [HERO_SPIRIT_STATUS_GUARD_TREASURY]: words_ch.herospirit_baoku,
  [HERO_SPIRIT_STATUS_OG_EXPEL]: words_ch.herospirit_og_expel,
}
/** The great button uses everything, or reshapes. */
const greatButtonX = { use: 652, reshape: 487 }
/** What is said about the chosen thing begins beside the last one. */
const wordsX = (things: number) => 238 + 119 * things

/**
 * The first page of a spirit: his level, what he knows, what makes him grow and, once he knows everything, what makes him
 * somebody else.
 */
export class HeroSpiritAttributeComp extends SpiritLevelView {
  listCtrl!: ListViewCtrl
  skiIlUpgradeView!: HeroSpiritSpellView
  notOwn!: Node
  /** Books. */
  consumeView!: Node
  lbConsumeTips!: Label
  itemLayout!: Layout
  /** What a reshape costs. */
  consumeReshapeView!: Node
  itemTips!: Label
  itemReshapeLayout!: Layout
  /** Of the chosen item. */
  itemName!: Label
  itemDesc!: Label
  btnUserBtn!: CommonBtn
  btnUserAllBtn!: CommonBtn
  /** The spells in the list. */
  private _curSpellLevelIdArr: number[] = []
  private tiles: ItemComp[] = []
  private chosen = 0

  override onLoad(): void {
    GameCore.on(GameCore.NOTIFY_UPDATESPIRIT, this.onSpiritsChanged, this)
    GameCore.on(GameCore.UPDATE_ITEM, this.updateCounts, this)
    GameCore.on(GameCore.DELETE_ITEM, this.updateCounts, this)
    this.node.on('touch-end', this.hideSpellView, this)
  }

  /** Another spirit, or the page is opened again. */
  initView(): void {
    this.hideSpellView()
    this.updateView()
  }

  updateView(): void {
    this.updateSpellConfig()
    this.updateSpiritInfo()
  }

  protected override updateSpiritInfo(): void {
    this.updateLevel()
    this.notOwn.active = !this.spirit
    this.updateConsumables()
  }

  /** `risen` tells the former level of each that has a new one. */
  private onSpiritsChanged(risen: Readonly<Record<number, number>>): void {
    const { heroSpiritId, spirit } = this
    if (!spirit) return
    this.hideSpellView()
    const former = risen[heroSpiritId]
    if (former === undefined) {
      this.playExpProgressAni()
      return
    }
    AudioMgr.inst.playUIEffect(UIEffectName.spirit_level_up)
    this.skiIlUpgradeView.upgradeSpellView(heroSpiritId, this._curSpellLevelIdArr, former)
    this.updateSpellConfig()
    this.updateConsumables()
    this.playAnimProgress()
  }

  // Spells

  private updateSpellConfig(): void {
    const level = this.spirit?.level ?? this.highestLevel
    const rows = spellRows(this.heroConfigId, level)
    this._curSpellLevelIdArr = rows.map(({ spellId }) => spellId)
    this.listCtrl.removeAllItems()
    for (const { spellId, isLocked } of rows) {
      const row = createHeroSpiritSkillItem()?.need(HeroSpiritSkillsItem)
      if (!row) continue
      Object.assign(row, { level, isLock: isLocked, spellConfigId: spellId })
      row.preview.on('click', () => this.previewSpellView(spellId))
      // The page's own touch would hide the steps at once.
      row.preview.on('touch-end', touch => touch.stop())
      this.listCtrl.addItem(row.node, null, true)
    }
    this.listCtrl.resizeContent()
  }

  hideSpellView(): void {
    this.skiIlUpgradeView.hide()
  }

  /** A second tap puts the steps away. */
  previewSpellView(spellId: number): void {
    const view = this.skiIlUpgradeView
    if (view.previewed === spellId) view.hide()
    else view.previewData(spellId, this.spirit?.level ?? this.highestLevel, this.heroConfigId)
  }

  // What he can be given

  private updateConsumables(): void {
    const { spirit } = this
    const isFinished = !!spirit && spirit.level >= this.highestLevel
    for (const { node } of [this.itemName, this.itemDesc, this.btnUserBtn, this.btnUserAllBtn]) node.active = !!spirit
    this.consumeView.active = !!spirit && !isFinished
    this.consumeReshapeView.active = isFinished
    if (isFinished) this.showReshapeSpiritView()
    else if (spirit) this.showUpgradeSpiritView()
  }

  private showUpgradeSpiritView(): void {
    this.lbConsumeTips.text = words_ch.HeroSpiritAttributeComp3
    this.btnUserAllBtn.labelstring = words_ch.HeroSpiritAttributeComp2
    this.btnUserAllBtn.node.x = greatButtonX.use
    const books = ItemDataMgr.getItemIdsByType(ITHeroSpiritExp) ?? []
    this.offer(
      this.itemLayout,
      books.filter(id => ItemDataMgr.getItemDataById(id)?.TargetShopItemId),
    )
  }

  private showReshapeSpiritView(): void {
    const packs = HeroSpiritDataMgr.getRareData(this.rarity)?.ReshapeConsumeItems ?? []
    const nameOf = (id: number) => ItemDataMgr.getItemDataById(id)?.Name ?? ''
    const parts = packs.map(({ Id, Count }) => StringUtils.Format(words_ch.herospirit_need_rechange, Count, nameOf(Id)))
    this.itemTips.text = words_ch.herospirit_need + parts.join(words_ch.herospirit_need1)
    this.btnUserBtn.node.active = false
    this.btnUserAllBtn.labelstring = words_ch.HeroSpiritAttributeComp1
    this.btnUserAllBtn.node.x = greatButtonX.reshape
    this.offer(this.itemReshapeLayout, ItemDataMgr.getItemIdsByType(ITHeroSpiritReshape) ?? [])
  }

  private offer({ node }: Layout, ids: readonly number[]): void {
    if (this.tiles.map(({ itemId }) => itemId).join() !== ids.join()) {
      node.destroyChildren()
      this.tiles = ids.flatMap(id => this.tile(id) ?? [])
      for (const tile of this.tiles) node.addChild(tile.node)
      for (const words of [this.itemName, this.itemDesc]) words.node.x = wordsX(this.tiles.length)
      this.choose(ids[0] ?? 0)
    }
    this.updateCounts()
  }

  private tile(item_id: number): ItemComp | null {
    const tile = createItem()?.need(ItemComp)
    if (!tile) return null
    Object.assign(tile, { enableTips: true, enableBuy: true })
    tile.item = { item_id, count: UserDataMgr.getItemCount(item_id) }
    tile.enableNativeClickTips = false
    tile.node.name = `item_${item_id}`
    tile.node.on('touch-end', () => this.selectConsumeItem(tile))
    return tile
  }

  protected override get source(): Node | null {
    return this.tiles.find(({ itemId }) => itemId === this.chosen)?.node ?? null
  }

  private choose(itemId: number): void {
    this.chosen = itemId
    for (const tile of this.tiles) tile.selected = tile.itemId === itemId
    const item = ItemDataMgr.getItemDataById(itemId)
    this.itemName.text = item?.Name ?? ''
    if (item) this.itemName.color = itemLook(item).color
    this.itemDesc.text = item?.Desc ?? ''
  }

  private updateCounts(): void {
    for (const tile of this.tiles) tile.itemCount = UserDataMgr.getItemCount(tile.itemId)
    const has = UserDataMgr.getItemCount(this.chosen) > 0
    for (const button of [this.btnUserBtn, this.btnUserAllBtn]) button.interactable = has
  }

  selectConsumeItem(tile: ItemComp): void {
    AudioMgr.inst.playClick()
    const isAgain = tile.itemId === this.chosen
    this.choose(tile.itemId)
    this.updateCounts()
    if (UserDataMgr.getItemCount(tile.itemId) < 1) buyMissing(tile.itemId, 1, true)
    else if (GameCore.isNative && (isAgain || this.consumeReshapeView.active)) tile.clickItemInfo()
  }

  onClickUserItem(): void {
    this.use(1)
  }

  onClickUserAllItem(): void {
    if (this.consumeReshapeView.active) this.reshape()
    else this.use(UserDataMgr.getItemCount(this.chosen))
  }

  private use(count: number): void {
    if (this.chosen) WebSocketMgr.instance.ReqHeroSpiritAddExp(this.heroSpiritId, this.chosen, count)
  }

  private reshape(): void {
    const { chosen, heroSpiritId, spirit } = this
    if (!spirit || !chosen) return
    if (spirit.status) {
      GameCore.addActionInfo(whereabouts[spirit.status] ?? '')
      return
    }
    const price = HeroSpiritDataMgr.getRareData(this.rarity)?.ReshapeConsumeItems?.find(({ Id }) => Id === chosen)
    const missing = (price?.Count ?? 0) - UserDataMgr.getItemCount(chosen)
    if (missing > 0) {
      buyMissing(chosen, missing)
      return
    }
    WinMgr.ask(words_ch.herospirit_reshape, () => WebSocketMgr.instance.ReqHeroSpiritReshape(heroSpiritId))
  }
}
