/*
 * Shows the state of a seat in three ways: the picture is dimmed or lit, the selected and acting
 * nodes play their skeletons, and a looping light marks a possible target. setActivate and
 * setSelected just store their state for that light; updateTarget reads both, so it has to be
 * called after them for the light to follow.
 */
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { LoopingMark } from '#battle/table/LoopingMark'
import { type Skeleton, Sprite, type Tween, tween } from '#engine'
import { fitSeat } from './fitSeat'
import type { HeroCardComp } from './HeroCardComp'

const litAlpha = 255
const dimmedAlpha = 100

/** Whether a seat can be chosen, is chosen, and has its turn. */
export class SeatMarks {
  private readonly target: LoopingMark
  private dimming: Tween<object> | null = null
  private level = litAlpha
  /**
   * Null until the first call, so that setActivate(false) is also taken as a change and dims the
   * picture.
   */
  activate: boolean | null = null
  selected = false

  constructor(private readonly card: HeroCardComp) {
    this.target = new LoopingMark(
      () => card.node,
      '',
      () => card.node.children.length - 1,
      fitSeat,
    )
  }

  setActivate(activate: boolean): void {
    if (activate === this.activate) return
    this.activate = activate
    // The fade starts from the level reached so far, so turning it round halfway causes no jump.
    const from = this.level
    const to = activate ? litAlpha : dimmedAlpha
    this.dimming?.stop()
    this.dimming = tween(this.card)
      .run(0.3, share => this.shade(from + (to - from) * share))
      .start()
  }

  private shade(level: number): void {
    this.level = level
    // One level goes to red, green and blue alike, which gives a grey tint. Halfway from 255 to
    // 100 is 177.5, rounded to 178, or 0xB2B2B2. Without rounding, the fraction would spill into
    // the lower channels.
    this.card.img.node.need(Sprite).color = Math.round(level) * 0x010101
  }

  setSelected(selected: boolean): void {
    this.selected = selected
    const { selectedNode, selectSkel } = this.card
    if (!selectedNode) return
    selectedNode.active = selected
    this.light(selectSkel, selected)
  }

  setActioning(isActioning: boolean): void {
    const { actioningNode, actionSkel } = this.card
    if (!actioningNode) return
    actioningNode.active = isActioning
    this.light(actionSkel, isActioning)
  }

  private light(skeleton: Skeleton | null, on: boolean): void {
    if (!skeleton) return
    if (on) skeleton.play(this.selectOrActiveAnimateName, { loop: true })
    else skeleton.stop()
  }

  /** The border that a player wears has its own light. */
  private get selectOrActiveAnimateName(): string {
    const role = BattleMgr.getRoleById(this.card.roleId)
    if (role?.isBoss) return 'boss'
    return `active_${role?.game_borderid ?? 0}`
  }

  updateTarget(attack: boolean): void {
    // A fallen hero's light is left as it is; clearTarget hides it whatever his state.
    if (!this.card.alive) return
    if (!this.activate || !(this.card.isGuide || BattleMgr.roleSelectable)) {
      this.target.hide()
      return
    }
    this.target.show(this.selected ? 'selected' : 'enable', this.targetLight(attack))
  }

  /** A friend has the same light whether he is attacked or helped. */
  private targetLight(attack: boolean): string {
    const { roleId } = this.card
    if (!this.card.isGuide && !BattleMgr.isSelf(roleId) && !BattleMgr.isEnemy(roleId)) return 'battle/yfmb/yfmb'
    // While the last operated spell is JINGONG_SCENE the attack light is used even if the caller
    // did not ask for it.
    const isAttack = attack || BattleMgr.lastOperateSpell?.id === SpellIds.JINGONG_SCENE
    return isAttack ? 'battle/jgmb/jgmb' : 'battle/xzmb/xzmb'
  }

  clearTarget(): void {
    this.target.hide()
  }
}
