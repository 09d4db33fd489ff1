/*
 * Shows a spirit's level and experience and moves them from what was last shown to what the player
 * data say now. A subclass jumps there with updateLevel(), lets the bar grow with
 * playExpProgressAni() or climbs through levels with playAnimProgress(). Each way ends in
 * arrive(), which records the stand reached; isBehind compares that record with the spirit. Climbs
 * wait in one queue and fills in another, and a climb takes precedence: it drops the fills, and no
 * new ones are accepted until it is over.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Skeleton, type Sprite, stopTweens, tween } from '#engine'
import type { gamedef } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { calculate2BezierControlPoint } from '#ui/motion/geometry'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'

/**
 * Here exp is the total since the first level, not the part gained within the present one; wayOf()
 * does the conversion.
 */
type Stand = Pick<gamedef.HeroSpirit, 'level' | 'exp'>

const seconds = { flight: 0.3, rest: 0.1, fill: 0.1, climb: 0.5 }
/** Further right for longer numbers. */
const maxLevelX = [363, 379, 404]

/** A spirit's level and the way to the next one. Both rise before the player's eyes. */
export abstract class SpiritLevelView extends Component {
  levelView!: Node
  curLevel!: NumLabel
  maxLevel!: Label
  expLevel!: Label
  expBar!: Sprite
  /** At each new level. */
  levelSpine!: Skeleton
  /** At the end of the bar. */
  expSpine!: Skeleton
  /** Flies from what was used to the level. */
  trail!: Skeleton
  /** 0 for a kind of which the player has none. */
  heroSpiritId = 0
  heroConfigId = 0
  /** Up to here the player has seen him rise. */
  private _oldLevel = 0
  private _oldExp = 0
  private readonly taskAuto = new SerialTaskQueue()
  private readonly animationTask = new SerialTaskQueue()

  /**
   * Looked up anew at each access, so rise() notices what has come in during a climb.
   */
  protected get spirit(): gamedef.HeroSpirit | undefined {
    return UserDataMgr.spiritData.getSpiritById(this.heroSpiritId)
  }

  protected get rarity(): number {
    return HeroSpiritDataMgr.getHeroSpiritData(this.heroConfigId)?.Rare ?? 0
  }

  protected get highestLevel(): number {
    return HeroSpiritDataMgr.getMaxLevel(this.rarity)
  }

  /** Draws the level as it is, and what the spirit can be given. */
  protected abstract updateSpiritInfo(): void
  /** What was used. */
  protected abstract get source(): Node | null

  /** As it is, without a show. */
  protected updateLevel(): void {
    this.endAnimations()
    const { spirit, highestLevel } = this
    // Without a spirit the kind is shown at its highest level, with a full bar and no experience
    // text.
    const { level, exp } = spirit ?? { level: highestLevel, exp: 0 }
    this.writeLevel(level)
    this.arrive({ level, exp })
    if (level < highestLevel) this.expBar.share = this.shareOf({ level, exp })
    else {
      this.expBar.share = 1
      // Has to follow arrive(), which writes numbers into the same label.
      this.expLevel.text = spirit ? words_ch.HeroSpiritAttributeComp : ''
    }
  }

  private endAnimations(): void {
    this.taskAuto.clearTask()
    this.dropFills()
  }

  private dropFills(): void {
    this.animationTask.clearTask()
    // A climb is a tween of this bar too, so this also stops one that is halfway.
    stopTweens(this.expBar)
    stopTweens(this.trail.node)
    // A stopped flight never reaches its own last step, which would have hidden the light.
    this.trail.node.active = false
  }

  private get isBehind(): boolean {
    const { spirit } = this
    return !!spirit && (spirit.level !== this._oldLevel || spirit.exp !== this._oldExp)
  }

  /** Experience that is not enough for a level. One light flies, however much follows at once. */
  protected playExpProgressAni(): void {
    const { spirit, animationTask } = this
    if (!spirit || !this.isBehind || !this.taskAuto.getCurTaskFinsh()) return
    // Copied now, so that each queued fill goes to the stand of its own moment and not to a later
    // one.
    const { level, exp } = spirit
    // Asked before pushTask(), because the new task itself would make the queue busy.
    const isFirst = animationTask.getCurTaskFinsh()
    animationTask.pushTask(done => {
      const fill = () => this.fill({ level, exp }, done)
      if (isFirst) this.fly(fill)
      else fill()
    })
  }

  private fly(arrived: () => void): void {
    const { source } = this
    const { node } = this.trail
    const parent = node.parent
    // With nothing to fly from, the fill starts at once; otherwise its task would never be done.
    if (!source || !parent) {
      arrived()
      return
    }
    const from = parent.pointFrom(source, 0, 0)
    const to = parent.pointFrom(this.curLevel.node, 0, 0)
    const bend = calculate2BezierControlPoint(from, to)
    node.active = true
    this.trail.play('animation', { loop: true })
    // A quadratic Bézier curve: halfway, at share 0.5, the start, the bend and the end weigh 0.25,
    // 0.5 and 0.25.
    const move = (share: number) => {
      const [a, b, c] = [(1 - share) ** 2, 2 * share * (1 - share), share ** 2]
      node.x = a * from.x + b * bend.x + c * to.x
      node.y = a * from.y + b * bend.y + c * to.y
    }
    tween(node)
      .run(seconds.flight, move, 'smooth')
      .wait(seconds.rest)
      .call(() => {
        node.active = false
        arrived()
      })
      .start()
  }

  private fill(stand: Stand, done: () => void): void {
    const { expBar } = this
    tween(expBar)
      .to(seconds.fill, { share: this.shareOf(stand) })
      .call(() => {
        this.arrive(stand)
        // The end of the filled part: a bar at x 463 with width 284 and share 0.5 puts it at 605.
        this.expSpine.node.x = expBar.node.x + expBar.share * expBar.node.width
        this.expSpine.play('animation')
        done()
      })
      .start()
  }

  /** New levels. What is gained meanwhile follows at once. */
  protected playAnimProgress(): void {
    // A second call during a climb may be ignored, since rise() compares again after each round.
    if (!this.taskAuto.getCurTaskFinsh()) return
    this.dropFills()
    this.taskAuto.pushTask(done => this.rise(done))
  }

  /**
   * Repeats itself until the record matches the spirit: if level 75 arrives during the climb from
   * 73 to 74, another round follows. Then it ends the task and has everything redrawn.
   */
  private rise(done: () => void): void {
    const { spirit } = this
    if (spirit && this.isBehind) {
      this.preparTween({ level: spirit.level, exp: spirit.exp }, () => this.rise(done))
      return
    }
    done()
    this.updateSpiritInfo()
  }

  /** The bar runs full once for every level; all of it takes as long as one would. */
  private preparTween(stand: Stand, done: () => void): void {
    const { expBar, _oldLevel: former } = this
    const levels = stand.level - former
    if (levels <= 0) {
      this.fill(stand, done)
      return
    }
    // From 23 to 26 each level gets a third of 0.5 seconds, about 0.167. If the bar starts at 0.4,
    // its first stretch takes 0.1, two full runs follow, and the last stretch gets the remaining
    // 0.067.
    const each = seconds.climb / levels
    const first = (1 - expBar.share) * each
    const run = tween(expBar)
      .to(first, { share: 1 })
      .call(() => this.countUp(former + 1))
    for (let level = former + 2; level <= stand.level; level++) {
      run
        .call(() => (expBar.share = 0))
        .to(each, { share: 1 })
        .call(() => this.countUp(level))
    }
    run
      .call(() => (expBar.share = 0))
      .to(each - first, { share: this.shareOf(stand) })
      .call(() => {
        // Recorded only here: a climb that is stopped earlier still counts as not seen.
        this.arrive(stand)
        done()
      })
      .start()
  }

  private countUp(level: number): void {
    this.writeLevel(level)
    const { node, originScale } = this.curLevel
    stopTweens(node)
    // Starts from originScale and not from the present scale, so levels in quick succession do not
    // make the number grow further and further.
    node.scale = originScale * 1.3
    tween(node).to(0.2, { scale: originScale }, 'backOut').start()
    this.levelSpine.play('animation')
  }

  private writeLevel(level: number): void {
    this.curLevel.num = level
    this.maxLevel.text = `/${this.highestLevel}`
    // Level 75 has two digits and gives 379; more than three digits keep the last position.
    this.maxLevel.node.x = maxLevelX[String(level).length - 1] ?? maxLevelX.at(-1)!
  }

  private arrive({ level, exp }: Stand): void {
    this._oldLevel = level
    this._oldExp = exp
    const { gained, width } = this.wayOf({ level, exp })
    this.expLevel.text = `${gained} / ${width}`
  }

  private shareOf(stand: Stand): number {
    const { gained, width } = this.wayOf(stand)
    // A level without a width counts as full, which also avoids a division by 0.
    return width ? Math.min(1, gained / width) : 1
  }

  /**
   * Total experience less what the level itself required: 3 above the threshold of level 26 gives
   * 3 gained, out of the distance to level 27.
   */
  private wayOf({ level, exp }: Stand): { gained: number; width: number } {
    const base = HeroSpiritDataMgr.getLevelData(this.rarity, level)?.TotalExp ?? 0
    return { gained: exp - base, width: HeroSpiritDataMgr.getNextLevelExp(this.rarity, level) }
  }
}
