/*
 * Keeps a row of icons for one role: judge cards, buffs and, for the player himself, skills that
 * have an icon. After initEvent, battle events add, refresh or remove icons, which are found again
 * through three maps by buff instance, card id or spell id. A change of children refits the grid
 * and shows the backing only if an icon is visible. Judge cards also take part in card flights:
 * the list in BattleMgr.cardsMoveFromPos is written when they leave a zone and gets its targets
 * when they arrive in one.
 */
import { markOnce } from '#battle/seats/hero/markOnce'
import { seatOf } from '#battle/seats/seatOf'
import { getBuffIsEffectFunc } from '#battle/spells/special/buffs'
import type { BattleEventArgs } from '#battle/state/BattleEvents'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { type Arrival, arrivedIds } from '#battle/table/arrivals'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { GameCore } from '#core/GameCore'
import { Component, Layout, type Node, node, type Point, Sprite, type Touch } from '#engine'
import { logicmsg } from '#schema/messages'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { BuffComp } from './BuffComp'
import { BuffSpellComp } from './BuffSpellComp'
import { JudgeComp } from './JudgeComp'

const { UPDATE, REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType

/** Cards that wait to judge him are the widest. */
const iconWidth = 36

/** What has an effect on a role: cards that wait to judge him, buffs, and some of his own skills. */
export class BuffArea extends Component {
  roleId = 0
  /**
   * Without a call of endBefore there is no limit, and a grid has as many columns as visible
   * icons.
   */
  private longestRow = Number.POSITIVE_INFINITY
  /** By instance */
  private readonly buffIcons = new Map<number, BuffComp>()
  private readonly judgeIcons = new Map<number, Node>()
  private readonly spellIcons = new Map<number, Node>()

  get spellIds(): number[] {
    return [...this.spellIcons.keys()]
  }

  /**
   * Subscribes under the role's id and his judge zone. With null the area stays empty and hears of
   * nothing.
   */
  initEvent(role: RoleData | null): void {
    if (!role) return
    this.roleId = role.id
    BattleMgr.onUpdateBuff(role.id, this.onUpdateBuff, this)
    BattleMgr.onAttriChanged(role.id, this.onUpdateEffect, this)
    BattleMgr.on(`from${role.judgeZoneId}`, this.removeJudge, this)
    BattleMgr.on(`to${role.judgeZoneId}`, this.addJudge, this)
    if (role.isSelf) BattleMgr.on('UPDATE_SPELL', this.onUpdateSpell, this)
  }

  override start(): void {
    if (GameCore.isNative) this.node.on('touch-end', this.openInfo, this)
  }

  override onDestroy(): void {
    for (const icons of [this.buffIcons, this.judgeIcons, this.spellIcons]) icons.clear()
  }

  /**
   * Hidden icons do not count: a buff without effect right now takes no column. The lower bound
   * keeps one column even when the area is empty.
   */
  override onChildren(): void {
    const pocket = this.node.get(Sprite)
    if (pocket) pocket.enabled = this.isFull
    const rows = this.node.need(Layout)
    if (rows.dir === 'grid') rows.columns = Math.max(1, Math.min(this.longestRow, this.count))
  }

  /** Whatever would reach farther goes on in another row. */
  endBefore(x: number): void {
    const { pad, gapX } = this.node.need(Layout)
    // In a row, n icons take n widths, n - 1 gaps and the padding on both sides; the one gap too
    // many is added to the room instead. With 200 of room, pad 9 and gapX 2 that is (200 - 18 + 2)
    // / 38 = 4.8, so 4 icons: they take 168, while 5 would take 206.
    this.longestRow = Math.floor((x - this.node.x - 2 * pad + gapX) / (iconWidth + gapX))
    // No child has changed, so the new limit has to be applied by hand.
    this.onChildren()
  }

  private get count(): number {
    return this.node.children.filter(({ active }) => active).length
  }

  private get isFull(): boolean {
    return this.count > 0
  }

  /** Who reads it has not chosen the seat. */
  private openInfo(touch: Touch): void {
    const role = BattleMgr.getRoleById(this.roleId)
    // An empty area lets the touch go on to the seat.
    if (!role || !this.isFull) return
    touch.stop()
    WinMgr.showBattleinfoNatvie(role.id, role.hero_id)
  }

  // Buffs

  private onUpdateBuff(buff: logicmsg.CNotifyRoleBuffEffect): void {
    if (buff.type === UPDATE) this.addBuff(buff)
    else if (buff.type === REMOVE) this.removeBuff(buff.id)
  }

  private addBuff(buff: logicmsg.CNotifyRoleBuffEffect): void {
    // Buffs that the table does not know get no icon.
    if (!SpellDataMgr.getBuff(buff.buff_id)) return
    // A further update of the same instance refreshes its icon; two instances with the same
    // buff_id have one each.
    const icon = this.buffIcons.get(buff.id) ?? createPrefabNode('prefabs/game/buff')?.need(BuffComp)
    if (!icon) return
    icon.init(buff)
    if (!icon.node.parent) this.node.addChild(icon.node)
    this.buffIcons.set(buff.id, icon)
    // Needs the data that init has just stored in the icon.
    this.checkBuffIsEffected(icon)
    this.explain(icon.node)
  }

  private explain(icon: Node): void {
    const card = seatOf(this.roleId)
    // An update comes through here again, so an icon that already carries the prompt is left
    // alone.
    if (!card || GameCore.isNative || icon.get(GuidePromptComp)) return
    markOnce(card, icon, LocalDataMgr.GuidePrompt_Buff, { pid: 100001, focusType: 1, roleId: this.roleId })
  }

  private removeBuff(id: number): void {
    this.buffIcons.get(id)?.node.destroy()
    this.buffIcons.delete(id)
  }

  /**
   * Whether a buff has an effect can depend on the state of the role, so a change of his
   * attributes tests all of them again.
   */
  private onUpdateEffect(): void {
    for (const icon of this.buffIcons.values()) this.checkBuffIsEffected(icon)
  }

  private checkBuffIsEffected({ node: icon, buff }: BuffComp): void {
    // A buff without a test of its own is always shown. One that fails is only hidden and stays in
    // the map, so that it can come back.
    icon.active = getBuffIsEffectFunc(buff!.buff_id)?.(this.roleId, buff!.id) ?? true
  }

  // Judge cards, the last one first

  private addJudge(...arrival: Arrival): void {
    for (const id of arrivedIds(...arrival)) {
      const icon = createPrefabNode('prefabs/game/judge')
      if (!icon) continue
      icon.need(JudgeComp).cardId = id
      this.judgeIcons.set(id, icon)
      // Each goes to the front: if 7 and then 8 arrive, 8 stands before 7.
      this.node.addChild(icon, 0)
    }
    // Completes the moves that removeJudge or another place has left there, also for cards that
    // got no icon.
    for (const move of BattleMgr.cardsMoveFromPos) move.toPos = this.place
  }

  /** The cards set off from here; whoever takes them up next reads it. */
  private removeJudge({ cards }: logicmsg.MoveCard): void {
    // Replaces the whole list, with one move for each card, even if it had no icon here.
    BattleMgr.cardsMoveFromPos = cards.map(({ id }) => {
      this.judgeIcons.get(id)?.destroy()
      this.judgeIcons.delete(id)
      return Object.assign(CardMoveData.create(), { cardId: id, fromPos: this.place })
    })
  }

  private get place(): Point {
    return BattleMgr.posConvert2CardMove(this.node.parent!, { x: this.node.x, y: this.node.y })
  }

  // The player's own skills that have an icon of their own

  private onUpdateSpell(...change: BattleEventArgs['UPDATE_SPELL']): void {
    // The event tells its two forms apart by length: two arguments remove by id, one brings skills
    // to add.
    if (change.length === 2) this.removeSpell(change[0])
    else this.addSpell(change[0])
  }

  addSpell(spells: readonly { spell_id: number }[]): void {
    for (const { spell_id } of spells) {
      // Skills already shown are skipped, so the same list may come twice.
      if (this.spellIcons.has(spell_id) || !SpellDataMgr.getSpellData(spell_id)?.ShowIconId) continue
      const icon = this.node.addChild(node(`spell_${spell_id}`, { w: 30, h: 30 }))
      icon.add(Sprite)
      icon.add(BuffSpellComp).setData(this.roleId, spell_id)
      this.spellIcons.set(spell_id, icon)
    }
  }

  removeSpell(ids: readonly number[]): void {
    for (const id of ids) {
      this.spellIcons.get(id)?.destroy()
      this.spellIcons.delete(id)
    }
  }
}
