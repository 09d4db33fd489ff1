/*
 * Draws one narrow window from a quest row and the id of its god. setData keeps both, sets the
 * fixed parts and calls updateView, which can be repeated alone whenever the state of the gift
 * changes. That state is asked of giftStateOf each time and not stored, so there is no copy to
 * keep in step.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { QuestConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { anotherComes } from '#features/quest/pieces/anotherComes'
import { giftStateOf, levelOf, wordsOf } from './levelGifts'

const dimmedColor = 0x9690ac

/** A god who waits for a level, in a narrow window. */
export class NewbieLevelItem extends Component {
  runtime!: Sprite
  heroName!: Label
  condition!: Label
  rareImg!: Node
  lock!: Node
  getIcon!: Node
  warnNode!: Node
  keystone!: Sprite
  level!: Label
  /** On the floor before the window. */
  light!: Sprite
  /**
   * Starts with id 0, so questId can be read before setData has run.
   */
  row: QuestConfRow = { QuestId: 0, Name: '' }
  hero_id = 0

  setData(row: QuestConfRow, heroId: number): void {
    this.row = row
    this.hero_id = heroId
    this.runtime.picture = `newbie/${row.QuestId}`
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    this.rareImg.active = HeroDataMgr.isSuperRare(heroId)
    this.level.text = String(levelOf(row))
    this.updateView()
  }

  get questId(): number {
    return this.row.QuestId
  }

  /** Who really comes. */
  get who(): string {
    // The name is read back from the label, so it is empty until setData has filled it.
    return anotherComes(this.questId) ? words_ch.new_god : this.heroName.text
  }

  get isComplete(): boolean {
    return giftStateOf(this.row) === 'claimable'
  }

  /** The wide window takes the place of the chosen one. */
  get selected(): boolean {
    // There is no flag beside the node: hidden means selected. Whatever else switches the node on
    // or off changes the selection too.
    return !this.node.active
  }
  set selected(isSelected: boolean) {
    this.node.active = !isSelected
  }

  updateView(): void {
    const state = giftStateOf(this.row)
    const isLocked = state === 'locked'
    const isReady = state === 'claimable'
    this.lock.active = isLocked
    this.getIcon.active = state === 'claimed'
    this.warnNode.active = isReady
    // Dims what can't be taken, because it is locked or already claimed; white leaves the picture
    // as it is.
    this.runtime.color = isLocked || state === 'claimed' ? dimmedColor : 0xffffff
    this.keystone.picture = isLocked ? 'newbie/keystone_off' : 'newbie/keystone'
    this.condition.color = isReady ? 0x31f797 : 0xc6d0f4
    // A gift that is ready says so in place of its condition, which is met by then.
    this.condition.text = isReady ? words_ch.ArenaRewardItemComp : wordsOf(this.row)
  }
}
