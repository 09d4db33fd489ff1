import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node } from '#engine'
import { bySortIndex } from '#features/spirit/data/order'
import { rarityChoices } from '#features/spirit/data/rarities'
import { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

const head = { w: 116, h: 120 }

/**
 * The heads of the player's spirits, by rarity. Whoever is away can be seen, but not chosen: 'picked' (spirit id) on its
 * node for a tap on anybody else, and 'listed' after the heads were made anew. Its owner marks who is chosen.
 */
export class SpiritPicker extends Component {
  rareBox!: ComboBox
  spiritCtrl!: ListViewCtrl
  private listed: readonly number[] = []
  private chosen: readonly number[] = []
  /** Those that were needed so far. */
  private heads: HeroSpiritHeadItem[] = []

  /** Call once. */
  init(): void {
    this.spiritCtrl.initListCtrl(head.w, head.h)
    this.rareBox.node.on('selectedChanged', () => this.fill(true), this)
    this.rareBox.init(words_ch.spirit_qualityName, rarityChoices)
  }

  /** After the stores were told something new. */
  redraw(): void {
    if (this.listed.join() !== this.spirits.join()) this.fill(false)
    else for (const each of this.heads) each.redraw()
  }

  private get spirits(): number[] {
    const rarity = this.rareBox.selectedValue
    return UserDataMgr.spiritData.spirit
      .filter(({ hero_spirit_id: id }) => rarity <= 0 || HeroSpiritDataMgr.getHeroSpiritData(id)?.Rare === rarity)
      .sort(bySortIndex)
      .map(({ id }) => id)
  }

  private fill(fromTop: boolean): void {
    this.spiritCtrl.removeAllItems(fromTop)
    this.heads = []
    this.listed = this.spirits
    this.spiritCtrl.addTiles(this.listed, (id, at) => this.makeHead(id, at))
    this.node.emit('listed')
  }

  private makeHead(id: number, at: number): Node | null {
    const view = createPrefabNode('adventure/prefabs/herospirit/heroSpiritHead')?.need(HeroSpiritHeadItem)
    if (!view) return null
    view.node.name = `head_${at}`
    view.spiritId = id
    view.selected = this.chosen.includes(id)
    view.node.on('touch-end', () => this.pick(id))
    this.heads.push(view)
    return view.node
  }

  private pick(id: number): void {
    if (!UserDataMgr.spiritData.spiritIsIdle(id)) return
    AudioMgr.inst.playClick()
    this.node.emit('picked', id)
  }

  mark(chosen: readonly number[]): void {
    this.chosen = chosen
    for (const each of this.heads) each.selected = chosen.includes(each.spiritId)
  }
}
