/*
 * Shows the spirit's card with a column of skill buttons beside it. Setting roleId loads the
 * pictures, addSpell collects skills and rebuilds the buttons, updateActiveSpell marks those that
 * can be used, and a touch on one starts its skill through BattleMgr or takes it back. Apart from
 * this, activate fades the picture between bright and dark.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { tellWhyNotSpell } from '#battle/state/tellWhy'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { type Label, type Node, type Point, Sprite, type Touch, type Tween, tween } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { SpiritSpellComp } from './SpiritSpellComp'
import { SpiritTips } from './SpiritTips'

const activeLevel = 255
const restingLevel = 100

/** The spirit that fights beside the player's hero, with its skills. */
export class HeroSpiritComp extends BaseComponent {
  spiritImg!: RuntimeImg
  borderImg!: RuntimeImg
  spiritNameLabel!: Label
  spiritSpellNode!: Node
  private _roleId = 0
  private spellIds: number[] = []
  spellComps: SpiritSpellComp[] = []
  private chosen: SpiritSpellComp | null = null
  /**
   * Null at first, so the first true or false counts as a change and starts a fade.
   */
  private _activate: boolean | null = null
  /**
   * The fade runs on this object and not on the picture; it outlives each tween, so a fade that is
   * turned round goes on from the level reached.
   */
  private readonly light = { level: activeLevel }
  private maskTween: Tween<{ level: number }> | null = null

  get roleId(): number {
    return this._roleId
  }
  /**
   * Only a different id draws anew, and updateView stops early when the role has no known spirit.
   * The role's spirit data must therefore be there before the id is set.
   */
  set roleId(roleId: number) {
    if (roleId === this._roleId) return
    this._roleId = roleId
    this.updateView()
  }

  /** Its skills are towards the table: on the other side the screen may end. */
  moveTo({ x, y }: Point): void {
    Object.assign(this.node, { x, y })
    // Taking the absolute value first makes repeated moves harmless: the layout's -110 becomes 110
    // for a card left of the middle and -110 for any other, whatever sign it had before.
    this.spiritSpellNode.x = Math.abs(this.spiritSpellNode.x) * (x < 0 ? 1 : -1)
  }

  private updateView(): void {
    const { roleId } = this
    this.nativeEnableTips = roleId > 0
    this.toolTip = roleId ? SpiritTips : null
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(this.spiritId)
    if (!spirit) return
    this.spiritNameLabel.text = spirit.Name
    this.spiritImg.loadByHeroSpiritCard(spirit.Id, true)
    this.borderImg.load(`adventure/spiritborder_${spirit.Rare}`)
  }

  private get spiritId(): number {
    return BattleMgr.getRoleById(this._roleId)?.spiritData?.spirit_conf_id ?? 0
  }

  addSpell(spellId: number): void {
    if (this.spellIds.includes(spellId)) return
    this.spellIds.push(spellId)
    this.updateSpellView()
  }

  private updateSpellView(): void {
    const role = BattleMgr.getRoleById(this._roleId)
    const sortIndex = (id: number) => role?.getSpell(id)?.sortIndex ?? 0
    // Skills that the role does not have count as 0, and equal indexes keep their earlier order.
    this.spellIds.sort((a, b) => sortIndex(a) - sortIndex(b))
    this.spiritSpellNode.destroyChildren()
    // The chosen button was just destroyed with the others. The new ones start unselected and not
    // activated, until updateActiveSpell runs again.
    this.chosen = null
    this.spellComps = this.spellIds.flatMap(id => {
      const button = createPrefabNode('prefabs/game/spiritSpell')?.need(SpiritSpellComp)
      // An empty list drops this skill from the result and leaves the other buttons in place.
      if (!button) return []
      this.spiritSpellNode.addChild(button.node)
      button.setData(this._roleId, id)
      if (button.spell?.isActive) button.node.on('touch-end', () => this.selectSpell(button), this)
      return button
    })
  }

  /** The hand has worked out anew what can be used. */
  updateActiveSpell(): void {
    for (const button of this.spellComps) {
      button.selected = false
      button.activated = button.spell?.activated ?? false
      // This adds to a count shared through BattleMgr and does not reset it, so two runs in a row
      // count the same buttons twice.
      if (button.activated) BattleMgr.activeSpellCount++
    }
  }

  private selectSpell(button: SpiritSpellComp): void {
    AudioMgr.inst.playClick()
    if (!button.activated || !button.spell) {
      tellWhyNotSpell(button.spell)
      return
    }
    if (button.selected) {
      button.selected = false
      // A second touch takes the skill back. The chosen field may keep this button, since
      // deselecting it once more changes nothing.
      BattleMgr.clearSpellOperate()
      BattleMgr.startActive()
      return
    }
    // The former button is released before the new one is marked, so that two are not shown as
    // selected.
    if (this.chosen) this.chosen.selected = false
    this.chosen = button
    button.selected = true
    BattleMgr.startSpellOperate(button.spell)
  }

  /** It is no target: while one is chosen, it steps back into the shade. */
  get activate(): boolean | null {
    return this._activate
  }
  set activate(activate: boolean | null) {
    if (activate === this._activate) return
    this._activate = activate
    // Two fades at once would both write the same level.
    this.maskTween?.stop()
    const picture = this.spiritImg.node.need(Sprite)
    this.maskTween = tween(this.light)
      .to(0.3, { level: activate ? activeLevel : restingLevel }, 'linear', () => {
        // The factor copies one level into red, green and blue: 100, or 0x64, becomes 0x646464.
        // Without rounding, a fraction would spill into the neighbouring colours. The picture may
        // be gone by the time a step arrives.
        if (picture.alive) picture.color = Math.round(this.light.level) * 0x010101
      })
      .start()
  }

  override showTips(touch?: Touch): Node | null {
    const { roleId, spiritId, spellIds } = this
    return spiritId ? TipsMgr.showTip(SpiritTips, 'SpiritTips', { roleId, spiritId, spellIds }, touch) : null
  }

  override onDestroy(): void {
    super.onDestroy()
    this.maskTween?.stop()
  }
}
