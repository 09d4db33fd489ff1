import { Component, type Label, type Skeleton, type Sprite, stopTweens, tween } from '#engine'
import type { NumLabel } from '#ui/controls/NumLabel'
import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'

interface Stand {
  level: number
  exp: number
}

const seconds = { climb: 0.5, fill: 0.1 }
/** Further right for longer numbers. */
const maxLevelX = [363, 379, 404]

/** A spirit's level and the way to the next one. Both rise before the player's eyes. */
export class SpiritLevelView extends Component {
  curLevel!: NumLabel
  maxLevel!: Label
  expLevel!: Label
  expBar!: Sprite
  /** At each new level. */
  levelSpine!: Skeleton
  /** At the end of the bar. */
  expSpine!: Skeleton
  private rarity = 0
  private shown: Stand = { level: 0, exp: 0 }
  /** Where the spirit stands by now, while an earlier rise is still shown. */
  private goal: Stand | null = null
  private isClimbing = false

  /** As it is, without a show. */
  set(rarity: number, stand: Stand): void {
    this.stop()
    this.rarity = rarity
    this.write(stand.level)
    this.expBar.share = this.shareOf(stand)
    this.arrive(stand)
  }

  /** Instead of experience there is something to say. */
  say(text: string): void {
    this.expLevel.text = text
    this.expBar.share = 1
  }

  riseTo(stand: Stand): void {
    if (this.isClimbing) this.goal = stand
    else if (stand.level > this.shown.level) this.climb(stand)
    else this.fill(stand)
  }

  private stop(): void {
    stopTweens(this.expBar)
    this.isClimbing = false
    this.goal = null
  }

  private fill(stand: Stand): void {
    stopTweens(this.expBar)
    tween(this.expBar)
      .to(seconds.fill, { share: this.shareOf(stand) })
      .call(() => {
        this.arrive(stand)
        const { node, share } = this.expBar
        this.expSpine.node.x = node.x + share * node.width
        this.expSpine.play('animation')
      })
      .start()
  }

  /** The bar runs full once for every level; all of it takes as long as one would. */
  private climb(stand: Stand): void {
    stopTweens(this.expBar)
    this.isClimbing = true
    const { expBar, shown } = this
    const levels = stand.level - shown.level
    const each = seconds.climb / levels
    const first = (1 - expBar.share) * each
    const rise = tween(expBar)
      .to(first, { share: 1 })
      .call(() => this.countUp(shown.level + 1))
    for (let level = shown.level + 2; level <= stand.level; level++) {
      rise
        .call(() => (expBar.share = 0))
        .to(each, { share: 1 })
        .call(() => this.countUp(level))
    }
    rise
      .call(() => (expBar.share = 0))
      .to(each - first, { share: this.shareOf(stand) })
      .call(() => {
        this.isClimbing = false
        this.arrive(stand)
        const { goal } = this
        this.goal = null
        if (goal) this.riseTo(goal)
        else this.node.emit('risen')
      })
      .start()
  }

  private countUp(level: number): void {
    this.write(level)
    const { node, originScale } = this.curLevel
    stopTweens(node)
    node.scale = originScale * 1.3
    tween(node).to(0.2, { scale: originScale }, 'backOut').start()
    this.levelSpine.play('animation')
  }

  private write(level: number): void {
    this.curLevel.num = level
    const most = HeroSpiritDataMgr.getMaxLevel(this.rarity)
    this.maxLevel.text = `/${most}`
    this.maxLevel.node.x = maxLevelX[String(level).length - 1] ?? maxLevelX.at(-1)!
  }

  private arrive(stand: Stand): void {
    this.shown = { ...stand }
    const { gained, width } = this.wayOf(stand)
    this.expLevel.text = `${gained} / ${width}`
  }

  private shareOf(stand: Stand): number {
    const { gained, width } = this.wayOf(stand)
    return width ? Math.min(1, gained / width) : 1
  }

  private wayOf({ level, exp }: Stand): { gained: number; width: number } {
    const base = HeroSpiritDataMgr.getLevelData(this.rarity, level)?.TotalExp ?? 0
    return { gained: exp - base, width: HeroSpiritDataMgr.getNextLevelExp(this.rarity, level) }
  }
}
