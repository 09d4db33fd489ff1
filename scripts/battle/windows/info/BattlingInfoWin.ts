/*
 * Shows what may be known of one seat in battle: hand and pile counts, equipment, skills, hero and
 * buffs. show has to run before start, since it stores the role's id and whether the hero is
 * hidden, and start reads both. Each part is then filled by its own method from the same role
 * data. The hidden flag decides over the skills and the hero view, and it also rules out the
 * adventure view.
 */
import { seatNode } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node, RichText } from '#engine'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { BattleEquipInfoComp } from './BattleEquipInfoComp'
import { BattlingBuffItemComp } from './BattlingBuffItemComp'
import type { BattlingHeroInfoComp } from './BattlingHeroInfoComp'
import { BattlingInfoSpellComp } from './BattlingInfoSpellComp'
import type { BattlingPveInfoComp } from './BattlingPveInfoComp'
import type { BattlingUserInfoComp } from './BattlingUserInfoComp'

const { CTWeapon, CTArmor, CTTreasure } = gameconf.CardType
/**
 * The order is that of equips, as the two are matched by index: the weapon goes to place 0.
 */
const slotTypes = [CTWeapon, CTArmor, CTTreasure]
const defaultHandLimit = 6
const caption = '#5CFBF6'

/** Everything the player may know about one seat. */
export class BattlingInfoWin extends BaseWindow {
  override hideBanner = true
  override isAside = true
  heroInfo!: BattlingHeroInfoComp
  playerNode!: BattlingUserInfoComp
  cardNum!: RichText
  /** Weapon, armour, treasure */
  equips!: BattleEquipInfoComp[]
  spellContainer!: Node
  hideSkillNode!: Node
  bufferList!: ListViewCtrl
  pveNode!: BattlingPveInfoComp
  private _roleId = 0
  private isHidenHero = false

  override show(roleId: number, heroId = 0): void {
    super.show()
    this._roleId = roleId
    // Only the sign of the id counts here; the hero himself is read from the role. Left out or 0
    // means hidden.
    this.isHidenHero = heroId <= 0
    this.playerNode.nodePrompt.active = false
    GameCore.clearActionInfo()
    this.node.on('touch-start', this.hideTips, this)
  }

  /** Filling is left to the next frame, so that the window itself is there at once. */
  override start(): void {
    const role = BattleMgr.getRoleById(this._roleId)
    if (!role) return
    // Both kinds of cards in hand are added up, and a limit of 0 falls back to the default: 2 and
    // 3 cards with limit 0 go in as 5 and 6.
    this.cardNum.text = StringUtils.Format(
      words_ch.battleinfo_card_num,
      caption,
      role.pubCardCount + role.buildCardCount,
      role.handLimit || defaultHandLimit,
      caption,
      role.buildPileCount,
    )
    this.playerNode.updateUserInfo(role)
    this.updateEquip(role)
    this.updateSkillDesc(role)
    this.updateHeroArea(role)
    this.updateBuffArea(role)
  }

  private updateEquip(role: RoleData): void {
    for (const [i, type] of slotTypes.entries()) {
      // An empty slot gets null along with its type, so that it can still show which kind belongs
      // there.
      this.equips[i]?.updateEquip(role.getEquipCardByType(type) ?? null, type)
    }
  }

  private updateSkillDesc(role: RoleData): void {
    // The rows go before the hidden check, so a hidden hero is left with an empty list under the
    // padlock.
    this.spellContainer.destroyChildren()
    this.hideSkillNode.active = this.isHidenHero
    if (this.isHidenHero) return
    for (const spell of role.spells) {
      if (SpellDataMgr.getSpellData(spell.id)?.IsHide) continue
      const row = createPrefabNode('prefabs/win/battle/battlingInfoSpellItem')
      if (!row) continue
      // The container stands at x -245 in a view 510 wide; 10 further left is -255, half that
      // width from the middle.
      row.x = -10
      this.spellContainer.addChild(row)
      row.need(BattlingInfoSpellComp).setData(spell)
    }
  }

  private updateHeroArea(role: RoleData): void {
    // All three must hold: the hero is open, the adventure is on, and a robot sits there. A hidden
    // hero on an adventure thus keeps the player's view.
    const isStranger = !this.isHidenHero && TableDataMgr.isWSQZ && UserDataMgr.isRobot(role.userId)
    this.playerNode.node.active = !isStranger
    this.pveNode.node.active = isStranger
    if (isStranger) this.pveNode.init(role)
    if (this.isHidenHero) this.heroInfo.hideHero()
    else this.heroInfo.showHero(role)
  }

  private updateBuffArea(role: RoleData): void {
    // Without a node for the seat the skills give no rows, while the role's buffs below are listed
    // all the same.
    const spells = seatNode(role.id) ? role.spells : []
    for (const { id } of spells) {
      if (SpellDataMgr.getSpellData(id)?.ShowIconId) this.addBuff(item => item.showSpell(id, role.id))
    }
    for (const buff of role.getAllBuffer()) {
      if (!SpellDataMgr.buffIsHidden(buff.buff_id)) this.addBuff(item => item.show(buff))
    }
    this.bufferList.resizeContent()
  }

  /**
   * Skills and buffs differ only in how a row is filled, so the caller hands that in. It runs
   * before addItem, and the list receives a row that already has its content.
   */
  private addBuff(fill: (item: BattlingBuffItemComp) => void): void {
    const row = createPrefabNode('prefabs/win/battle/battlingInfoBuffItem')
    if (!row) return
    fill(row.need(BattlingBuffItemComp))
    this.bufferList.addItem(row, null, true)
  }
}

/**
 * Derived from show, so the arguments for this window are a role id and an optional hero id, and
 * they follow when its signature changes.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/battlingInfoWin': Parameters<BattlingInfoWin['show']>
  }
}
