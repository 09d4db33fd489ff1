/*
 * Turns a tag id and its data into fields of a role and, where others must know, into an event on
 * BattleMgr. The tag picks a handler from a table, the handler writes the role first and emits
 * afterwards, so listeners read the new values. The quiet flag travels along to the handlers, but
 * only the four stats heed it.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { gameconf, logicmsg } from '#schema/messages'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType
const { RoleTag } = logicmsg

type Tag = logicmsg.RoleTagData
type Handler = (role: RoleData, tag: Tag, quiet: boolean) => void
type Stat = 'atk' | 'strength' | 'intellect' | 'speed'

/** Writes the base value and the present one; the answer is the change. */
function writeStat(role: RoleData, stat: Stat, { prop_data }: Tag): number {
  // Missing data counts as 0, for the base as for the present value. The base has no part in the
  // returned change.
  role[`${stat}Base`] = prop_data?.baseValue ?? 0
  // Must be read before the next line overwrites it: from 4 to 2 the answer is −2.
  const before = role[stat]
  role[stat] = prop_data?.value ?? 0
  return role[stat] - before
}

const stat =
  (name: Stat, type: gameconf.HeroStatType): Handler =>
  (role, tag, quiet) => {
    const change = writeStat(role, name, tag)
    // Runs for quiet changes too, and before the event, when the new intellect is already on the
    // role.
    if (name === 'intellect') role.executeAttriChanged()
    if (!quiet) BattleMgr.emit('ROLE_ATTRICHANGED', role, type, change)
  }

/** The numbers and states of a seat, which the server tells one by one or all at once. */
export class RoleTagMgr {
  static readonly instance = new RoleTagMgr()

  /**
   * A tag that needs handling gets its entry here; the look-up in updateByTag needs no other
   * change.
   */
  private readonly tagMap: Partial<Record<number, Handler>> = {
    [RoleTag.ROLE_TAG_GENDER]: (role, { uValue }) => {
      role.gender = uValue
    },
    [RoleTag.ROLE_TAG_HP]: (role, { iValue }) => {
      role.hp = iValue
    },
    [RoleTag.ROLE_TAG_MAX_HP]: (role, { uValue }) => {
      role.maxHp = uValue
    },
    [RoleTag.ROLE_TAG_ATTACK]: (role, tag, quiet) => {
      const change = writeStat(role, 'atk', tag)
      // Strength is told under 0 as well, so the last argument is what lets a listener tell the
      // two apart.
      if (!quiet) BattleMgr.emit('ROLE_ATTRICHANGED', role, 0, change, true)
    },
    [RoleTag.ROLE_TAG_STRENGTH]: stat('strength', HSTStrength),
    [RoleTag.ROLE_TAG_INTELLECT]: stat('intellect', HSTIntellect),
    [RoleTag.ROLE_TAG_SPEED]: stat('speed', HSTSpeed),
    [RoleTag.ROLE_TAG_HAND_LIMIT]: (role, { prop_data }) => {
      role.handLimit = prop_data?.value ?? 0
    },
    [RoleTag.ROLE_TAG_COMBO_DATA]: (role, { combo_data }) => {
      // Must be taken before the data is replaced, as the event says whether the combo has just
      // opened: false to true gives true, true to true gives false, and so does closing. It is
      // told even when quiet is set.
      const wasInCombo = role.isInCombo
      role.comboData = combo_data ?? null
      BattleMgr.emit('ROLE_COMBODATA_CHANGED', role, !wasInCombo && role.isInCombo)
    },
    [RoleTag.ROLE_TAG_FACE_DOWN]: (role, { bValue }) => {
      role.isFaceDown = bValue
    },
    [RoleTag.ROLE_TAG_FORCE]: (role, { uValue }) => {
      role.force = uValue
    },
    [RoleTag.ROLE_TAG_LOST_HP]: (role, { uValue }) => {
      role.hpLost = uValue
    },
    [RoleTag.ROLE_TAG_DYING_STATUS]: (role, { bValue }) => {
      role.dying = bValue
    },
    [RoleTag.ROLE_TAG_DAMAGE_HP]: (role, { uValue }) => {
      role.damagePerRound = uValue
      // The number is kept for each role, but only the player's own is told.
      if (role.isSelf) BattleMgr.emit('DAMAGE_UPDATE')
    },
  }

  /** With `quiet` the stats change without being told in the record. */
  updateByTag(role: RoleData, tag: number, data: Tag, quiet = false): void {
    // A tag without a handler is passed over, so an unknown one changes nothing and does not
    // throw.
    this.tagMap[tag]?.(role, data, quiet)
  }
}
