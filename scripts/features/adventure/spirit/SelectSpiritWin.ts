/*
 * Lets the player pick the spirit that leads the party on a map, and sends that choice to the
 * server. Both the rarity box and changes of the spirits lead to fill, which lists the spirits
 * anew and hands a free one to selectSpirit; a tap on a card ends there too. The chosen id is the
 * shared state: cards, details and the confirm button follow it. Confirming merely sends the
 * request, and the answer closes the window and leads on to the party.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { bySortIndex } from '#features/spirit/data/order'
import { rarityChoices } from '#features/spirit/data/rarities'
import type { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritItem, createHeroSpiritSkillItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritItem } from '#ui/tiles/spirits/HeroSpiritItem'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

/** The first step of a journey: who leads the party. */
export class SelectSpiritWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  spiritImg!: RuntimeImg
  confirmBtn!: CommonBtn
  levelLabel!: Label
  nameLabel!: Label
  rareSprite!: Sprite
  leftInfoNode!: Node
  spellContainerNode!: ListViewCtrl
  spiritHeadItem!: HeroSpiritHeadItem
  rareBox!: ComboBox
  spiritCtrl!: ListViewCtrl
  /**
   * 0 means that nobody is chosen yet; clickConfirm then sends nothing.
   */
  private _selectedSpiritId = 0
  private mapId = 0
  /** By their spirit, those that were needed so far. */
  private readonly cards = new Map<number, HeroSpiritItem>()

  override show(mapId: number): void {
    super.show()
    this.mapId = mapId
    // Details and button stay off until selectSpirit runs, thus also when no spirit is free.
    this.leftInfoNode.active = false
    this.confirmBtn.interactable = false
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPOGEXPELSETHEROSPIRIT, this.onSetSpirit, this)
    this.redrawOn(GameCore.NOTIFY_UPDATESPIRIT, GameCore.NOTIFY_DELETESPIRIT)
    // Listens before init fills the box, so that a choice reported by init itself is not missed.
    this.rareBox.node.on('selectedChanged', this.onBoxValueChanged, this)
    this.rareBox.init(words_ch.spirit_qualityName, rarityChoices)
  }

  private onBoxValueChanged(): void {
    this.fill(0)
  }

  protected override redraw(): void {
    // The chosen one may have become busy meanwhile. He is dropped here, and fill then looks for
    // the first free one, as it gets 0.
    if (this._selectedSpiritId && !UserDataMgr.spiritData.spiritIsIdle(this._selectedSpiritId)) {
      this._selectedSpiritId = 0
      this.leftInfoNode.active = this.confirmBtn.interactable = false
    }
    this.fill(this._selectedSpiritId)
  }

  /** Chooses the wanted spirit if it is among those shown, or else the first who is free. */
  private fill(wanted: number): void {
    const { spiritData } = UserDataMgr
    const rarity = this.rareBox.selectedValue
    const rareOf = (kind: number) => HeroSpiritDataMgr.getHeroSpiritData(kind)?.Rare
    // The filter makes a new array, so sorting leaves the order in the user data alone. A rarity
    // of 0 or less lets everybody through.
    const shown = spiritData.spirit
      .filter(({ hero_spirit_id }) => rarity <= 0 || rareOf(hero_spirit_id) === rarity)
      .sort(bySortIndex)
    // Must be emptied before the tiles are added, since card() enters the new ones here.
    this.cards.clear()
    this.spiritCtrl.removeAllItems()
    this.spiritCtrl.addTiles(shown, spirit => this.card(spirit))
    const free = shown.filter(({ id }) => spiritData.spiritIsIdle(id))
    // With 0 no spirit is wanted, and the first free one in the sorted list is taken.
    const chosen = free.find(({ id }) => id === wanted) ?? free[0]
    // Without a free spirit of this rarity the earlier choice and its details stay, and confirming
    // still sends it, even if its card is not in the list.
    if (chosen) this.selectSpirit(chosen)
  }

  private card(spirit: gamedef.HeroSpirit): Node | null {
    const item = createHeroSpiritItem()?.need(HeroSpiritItem)
    if (!item) return null
    const { id, hero_spirit_id } = spirit
    // A card may be made long after the choice, so it reads the chosen id itself; those made
    // before are updated by selectSpirit.
    Object.assign(item, { spiritId: id, heroId: hero_spirit_id, selected: id === this._selectedSpiritId })
    // Fits the tile to the width of a list cell, whatever size its prefab has.
    item.node.scale = this.spiritCtrl.itemWidth / item.node.width
    item.seenAt = item.node.scale
    item.node.on('touch-end', () => this.onTouchItem(spirit))
    this.cards.set(id, item)
    return item.node
  }

  /** Who is busy elsewhere cannot come along. */
  private onTouchItem(spirit: gamedef.HeroSpirit): void {
    AudioMgr.inst.playUIEffect('ui_pick')
    // A tap on a busy spirit, or on the one already chosen, makes a sound and changes nothing.
    if (spirit.id !== this._selectedSpiritId && UserDataMgr.spiritData.spiritIsIdle(spirit.id))
      this.selectSpirit(spirit)
  }

  private selectSpirit(spirit: gamedef.HeroSpirit): void {
    const { spiritData } = UserDataMgr
    this._selectedSpiritId = this.spiritHeadItem.spiritId = spirit.id
    for (const [id, card] of this.cards) card.selected = id === spirit.id
    this.confirmBtn.interactable = true
    this.leftInfoNode.active = true
    const { hero_spirit_id: kind, level } = spirit
    const row = HeroSpiritDataMgr.getHeroSpiritData(kind)
    this.levelLabel.text = words_ch.herospirit + level
    // A kind without a table row shows no name and the picture of rarity 1.
    this.nameLabel.text = row?.Name ?? ''
    this.rareSprite.picture = `base/quality/rare_${row?.Rare ?? 1}`
    this.spiritImg.loadByHeroSpiritFullSkin(kind, true)
    this.spellContainerNode.removeAllItems()
    const known = spiritData.getSpiritSpells(spirit.id)
    // If no spell is known of this spirit, those from the table stand in and are shown locked;
    // otherwise the known ones appear unlocked.
    for (const spellConfigId of known.length ? known : HeroSpiritDataMgr.getSpiritMinReqSpells(kind)) {
      const spell = createHeroSpiritSkillItem()?.need(HeroSpiritSkillsItem)
      if (!spell) return
      Object.assign(spell, { isPreview: false, isLock: !known.length, level, spellConfigId })
      this.spellContainerNode.addItem(spell.node, null, true)
    }
    this.spellContainerNode.resizeContent()
  }

  /**
   * The window stays open until the server answers, so a refused choice can be replaced by
   * another.
   */
  clickConfirm(): void {
    if (!this._selectedSpiritId) return
    WebSocketMgr.instance.ReqOGExpelSetSpirit(this.mapId, this._selectedSpiritId)
  }

  private onSetSpirit({ error_code }: cmsg.CRespOGExpelSetHeroSpirit): void {
    if (error_code) return
    // Both are read before closing, so that what follows does not depend on what closing changes.
    // When another window lies on top, such as a question, the party window is not opened over it.
    const { mapId, isCovered } = this
    this.handleClose()
    // The map of the land leads on as well.
    if (!isCovered) WinMgr.showWin(WinMgr.EDITHEROWIN, WinMgr.Hide, mapId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/selectSpiritWin': Parameters<SelectSpiritWin['show']>
  }
}
