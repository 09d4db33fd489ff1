import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node, register, type Skeleton, tween } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { calculate2BezierControlPoint } from '#ui/view/geometry'
import { createHeroSpiritSkillItem } from '#ui/view/widgetFactories'
import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'
import { HeroSpiritSkillsItem } from '../tiles/HeroSpiritSkillsItem'
import type { HeroSpiritSpellView } from './HeroSpiritSpellView'
import type { SpiritConsumables } from './SpiritConsumables'
import type { SpiritLevelView } from './SpiritLevelView'
import { spellRows } from './spellRows'

const flight = { seconds: 0.3, rest: 0.1 }

interface Shown {
  id: number
  kind: number
  level: number
  exp: number
}

/** The first page of a spirit: his level, what he knows, and what makes him stronger. */
export class HeroSpiritAttributeComp extends Component {
  levelView!: SpiritLevelView
  listCtrl!: ListViewCtrl
  consumables!: SpiritConsumables
  notOwn!: Node
  skiIlUpgradeView!: HeroSpiritSpellView
  /** Flies from what was used to the level. */
  trail!: Skeleton
  /** 0 for a kind of which the player has none. */
  heroSpiritId = 0
  heroConfigId = 0
  private shown: Shown = { id: 0, kind: 0, level: 0, exp: 0 }

  override onLoad(): void {
    this.hideSpellView()
    this.node.on('touch-end', this.hideSpellView, this)
  }

  /** Shows what the stores hold of the spirit; what has grown since the last time grows visibly. */
  updateView(): void {
    const { shown: before, heroConfigId: kind, heroSpiritId: id } = this
    const spirit = UserDataMgr.spiritData.getSpiritById(id)
    const rarity = HeroSpiritDataMgr.getHeroSpiritData(kind)?.Rare ?? 0
    const most = HeroSpiritDataMgr.getMaxLevel(rarity)
    const { level, exp } = spirit ?? { level: most, exp: 0 }
    const isKnown = before.kind === kind && before.id === id
    const isFinished = level >= most
    this.shown = { kind, id, level, exp }
    this.notOwn.active = !spirit
    this.consumables.node.active = !!spirit
    if (!isKnown || level !== before.level) this.updateSpellConfig(kind, level)
    if (!isKnown) {
      this.hideSpellView()
      this.levelView.set(rarity, { level, exp })
    } else if (level > before.level) this.celebrate(before)
    else if (exp > before.exp) this.flyThen(() => this.levelView.riseTo({ level, exp }))
    if (spirit) this.consumables.show(spirit, isFinished)
    if (!spirit) this.levelView.say('')
    else if (isFinished && !isKnown) this.levelView.say(words_ch.HeroSpiritAttributeComp)
  }

  private celebrate({ level: former }: Shown): void {
    const { kind, level, exp } = this.shown
    AudioMgr.inst.playUIEffect('spirit_level_up')
    const held = spellRows(kind, former).map(({ spellId }) => spellId)
    this.skiIlUpgradeView.upgradeSpellView(kind, held, former, level)
    this.levelView.riseTo({ level, exp })
  }

  /** The bar has filled for the last time. */
  onRisen(): void {
    const { kind, level } = this.shown
    const most = HeroSpiritDataMgr.getMaxLevel(HeroSpiritDataMgr.getHeroSpiritData(kind)?.Rare ?? 0)
    if (level >= most) this.levelView.say(words_ch.HeroSpiritAttributeComp)
  }

  private flyThen(arrived: () => void): void {
    const { source } = this.consumables
    const { node } = this.trail
    const parent = node.parent
    if (!source || !parent) {
      arrived()
      return
    }
    const from = parent.pointFrom(source, 0, 0)
    const to = parent.pointFrom(this.levelView.curLevel.node, 0, 0)
    const bend = calculate2BezierControlPoint(from, to)
    node.active = true
    this.trail.play('animation', { loop: true })
    const fly = (share: number) => {
      const [a, b, c] = [(1 - share) ** 2, 2 * share * (1 - share), share ** 2]
      node.x = a * from.x + b * bend.x + c * to.x
      node.y = a * from.y + b * bend.y + c * to.y
    }
    tween(node)
      .run(flight.seconds, fly, 'smooth')
      .call(arrived)
      .wait(flight.rest)
      .call(() => {
        node.active = false
      })
      .start()
  }

  private updateSpellConfig(kind: number, level: number): void {
    this.listCtrl.removeAllItems()
    for (const { spellId, isLocked } of spellRows(kind, level)) {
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

  onClickUserItem(): void {
    this.consumables.onClickUserItem()
  }

  onClickUserAllItem(): void {
    this.consumables.onClickUserAllItem()
  }

  hideSpellView(): void {
    this.skiIlUpgradeView.hide()
  }

  /** A second tap puts the steps away. */
  previewSpellView(spellId: number): void {
    AudioMgr.inst.playClick()
    const view = this.skiIlUpgradeView
    if (view.previewed === spellId) view.hide()
    else view.previewData(spellId, this.shown.kind)
  }
}
register('HeroSpiritAttributeComp', HeroSpiritAttributeComp)
