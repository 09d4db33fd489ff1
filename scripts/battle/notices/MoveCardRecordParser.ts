/*
 * Words a notice of moved cards as one line for the battle's record, or gives null where there is
 * nothing to tell. parseMoveCard chooses by the type of the move; a type without a method here is
 * left to the spell that caused it, looked up on the owner of the target zone. The methods find
 * roles through the zone ids, and a zone without an owner gives no role id. Nothing is kept
 * between calls.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RecordData } from '#battle/state/RecordData'
import { MoveCardType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'

type Line = RecordData | null
type Notice = logicmsg.CNotifyMoveCard

const nameOf = (roleId: number) => BattleMgr.getRoleById(roleId)?.heroNameDesc ?? ''

/** What the battle's record says about cards that moved. Other moves are worded by the spell that caused them. */
export class MoveCardRecordParser {
  parseMoveCard(notice: Notice): Line {
    // A notice without data matches no case, which is why the methods may assert that data is
    // there.
    switch (notice.data?.type) {
      case MoveCardType.MoveCardTypeDeal:
        return this.movecard_1(notice)
      case MoveCardType.MoveCardTypeDiscard:
        return this.movecard_2(notice)
      case MoveCardType.MoveCardTypeGetCard:
        return this.movecard_3(notice)
      case MoveCardType.MoveCardTypeShow:
        return this.movecard_6(notice)
    }
    // An unknown owner, a spell he does not have and a spell without words all end in null.
    const owner = BattleMgr.getRoleById(BattleMgr.getRoleIdByZone(notice.data?.to_zone_id ?? 0))
    return owner?.getSpell(notice.from_spell)?.getRecordMoveCard(notice) ?? null
  }

  /** Dealt. Which cards came concerns only their owner, even where he is the player. */
  private movecard_1({ data }: Notice): Line {
    const receiver = BattleMgr.getRoleIdByZone(data!.to_zone_id)
    if (!receiver) return null
    // Counts are used even if the notice carries the cards themselves.
    const cards = BattleMgr.getCardCountDesc(data!)
    return { srcRoleId: receiver, desc: StringUtils.Format(words_ch.recordMoveCard_deal, nameOf(receiver), cards) }
  }

  /** Discarded, by the owner or by somebody else. */
  private movecard_2({ data, spell_caster }: Notice): Line {
    const owner = BattleMgr.getRoleIdByZone(data!.from_zone_id)
    if (!owner) return null
    const cards = BattleMgr.getCardDesc(data!.cards)
    // The caster is passed on as he came: a discard without one has srcRoleId 0 and the owner as
    // tarRoleId.
    const line = { srcRoleId: spell_caster, tarRoleId: owner }
    if (!spell_caster || spell_caster === owner) {
      return { ...line, desc: StringUtils.Format(words_ch.recordMoveCard_discard1, nameOf(owner), cards) }
    }
    // Without this, an unknown caster would leave a gap where his name belongs.
    if (!BattleMgr.getRoleById(spell_caster)) return null
    const names = [nameOf(spell_caster), nameOf(owner)]
    return { ...line, desc: StringUtils.Format(words_ch.recordMoveCard_discard2, ...names, cards) }
  }

  /** Taken, from the pile or from somebody else. */
  private movecard_3({ data }: Notice): Line {
    const receiver = BattleMgr.getRoleIdByZone(data!.to_zone_id)
    if (!receiver) return null
    const source = BattleMgr.getRoleIdByZone(data!.from_zone_id)
    const cards = describe(data!)
    // Cards from a zone without an owner, or from another zone of the receiver himself, read as
    // dealt. Only a different owner is named as the source.
    const desc =
      source && source !== receiver
        ? StringUtils.Format(words_ch.recordMoveCard_get, nameOf(receiver), nameOf(source), cards)
        : StringUtils.Format(words_ch.recordMoveCard_deal, nameOf(receiver), cards)
    return { srcRoleId: receiver, tarRoleId: source, desc }
  }

  /** Shown: from whose zone, and which one it is. */
  private movecard_6({ data }: Notice): Line {
    const { src_role_id: shower, from_zone_id } = data!
    if (!BattleMgr.getRoleById(shower)) return null
    // The key is built from the zone's type; a type without a word leaves the place empty.
    const zone = word(`CARDZONE_${BattleMgr.getZoneTypeById(from_zone_id)}`) ?? ''
    const owner = BattleMgr.getRoleIdByZone(from_zone_id)
    // If role 1 shows a card from a zone of role 2, the name of 2 goes before the zone; from his
    // own zone, the zone stands alone.
    const place = owner && owner !== shower ? nameOf(owner) + zone : zone
    const desc = StringUtils.Format(words_ch.recordMoveCard_show, nameOf(shower), place, describe(data!))
    return { srcRoleId: shower, tarRoleId: owner, desc }
  }
}

/**
 * Names the cards if the notice carries them, otherwise tells how many of each category moved.
 */
function describe(data: logicmsg.MoveCard): string {
  return data.cards.length > 0 ? BattleMgr.getCardDesc(data.cards) : BattleMgr.getCardCountDesc(data)
}
