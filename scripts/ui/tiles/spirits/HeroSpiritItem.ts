import { WarningType } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Layout, Node, Sprite, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { badges, setMark } from '#ui/controls/marks/marks'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SpiritBookTips } from '#ui/tips/SpiritBookTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { ConverItemComp } from './ConverItemComp'

/** Without a level below it the name has more room. */
const nameY = { aboveLevel: -108, alone: -126 }

/** A spirit as a card: one that the player has, or a kind. Set the spirit before its kind. */
export class HeroSpiritItem extends BaseComponent {
  selectedNode!: Node
  heroSpirit!: RuntimeImg
  skinQuilty!: Sprite
  mask!: Node
  nickName!: Label
  level!: Label
  newIcon!: Sprite
  statuIcon!: Sprite
  border!: RuntimeImg
  converItemLayout!: Layout
  private kind = 0
  private spirit = 0
  /** Null where it does not matter whether the player has such a spirit. */
  private owned: boolean | null = null
  private isNew = false

  get heroId(): number {
    return this.kind
  }
  set heroId(id: number) {
    const conf = HeroSpiritDataMgr.getHeroSpiritData(id)
    if (!conf || id === this.kind) return
    this.kind = id
    this.heroSpirit.loadByHeroSpiritCard(id)
    this.border.load(`adventure/spiritborder_${conf.Rare}`)
    this.skinQuilty.picture = `base/quality/rare_${conf.Rare}`
    this.skinQuilty.node.x = conf.Rare > 2 ? -60 : -74
    this.nickName.text = conf.Name
    this.draw()
  }

  /** 0 for a kind of which the player has none. */
  get spiritId(): number {
    return this.spirit
  }
  set spiritId(id: number) {
    this.spirit = id
    this.draw()
  }

  set isOwn(isOwn: boolean) {
    this.owned = isOwn
    this.draw()
  }

  private draw(): void {
    const spirit = UserDataMgr.spiritData.getSpiritById(this.spirit)
    const isMissing = this.owned === false
    this.level.text = spirit && !isMissing ? words_ch.herospirit + spirit.level : ''
    this.nickName.node.y = this.level.text ? nameY.aboveLevel : nameY.alone
    this.mask.active = !!spirit?.status || isMissing
    const status = isMissing ? 'not_own' : spirit?.status ? `spirit_statu_${spirit.status}` : ''
    setMark(this.statuIcon, status && `adventure/herospirit/${status}`)
    for (const picture of [this.heroSpirit, this.border]) picture.gray = isMissing
    this.skinQuilty.grey = isMissing
  }

  /** How small the list shows it: that much larger its letters must be. */
  set seenAt(scale: number) {
    for (const words of [this.level, this.nickName]) words.seenAt = scale
  }

  setWarningType(type = WarningType.None, isNew = false): void {
    this.isNew = isNew
    setMark(this.newIcon, badges[type])
  }

  set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  /** What the player got instead of one whom he has already. */
  set converItem(packs: readonly ItemPair[]) {
    this.mask.active = true
    for (const pack of packs) {
      const badge = createPrefabNode('adventure/prefabs/herospirit/converitem')
      if (!badge) continue
      badge.need(ConverItemComp).itemPack = pack
      this.converItemLayout.node.addChild(badge)
    }
  }

  /** The card has been looked at. */
  isInViewRect(visible: boolean): void {
    if (visible && this.isNew) UserDataMgr.spiritData.consumeNewGet(this.spirit)
  }

  set enableTips(enabled: boolean) {
    this.nativeEnableTips = enabled
    this.toolTip = enabled ? SpiritBookTips : null
  }

  override showTips(touch?: Touch): Node | null {
    const { kind, spirit } = this
    const most = HeroSpiritDataMgr.getMaxLevel(HeroSpiritDataMgr.getHeroSpiritData(kind)?.Rare ?? 0)
    const isOwn = this.owned && UserDataMgr.spiritData.hasSpirit(spirit)
    const configSpellId = isOwn
      ? UserDataMgr.spiritData.getSpiritSpells(spirit)
      : HeroSpiritDataMgr.getSpiritSpells(kind, most)
    return configSpellId.length
      ? TipsMgr.showTip(SpiritBookTips, 'SpiritBookTips', { spiritId: kind, level: 1, configSpellId }, touch)
      : null
  }
}
