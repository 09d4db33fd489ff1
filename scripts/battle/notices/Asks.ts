/*
 * Turns each question of the server into a countdown on the seats that wait and, for the player's
 * own seat, into something to answer with. Mostly that is a spell operation; some questions open a
 * window, offer a list or are declined automatically. The player's previous operation is ended
 * first, then the new spell gets the data of the ask, and only then is it started, since what
 * shows it reads that data. Lines and animations for everybody go through the table.
 */
import { cancelLater } from '#battle/hand/autoCancel'
import { AskCancelCard } from '#battle/hand/choices/AskCancelCard'
import { AskChooseCard } from '#battle/hand/choices/AskChooseCard'
import { AskDyingHelp } from '#battle/hand/choices/AskDyingHelp'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { BattleOperateType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'
import { updateGameCards } from './gameCards'

const { CAskOperate, CNotifyTriggerSpell } = logicmsg
/**
 * Bits of one number, so an offer can carry several of them together.
 */
const { CAN_NOT_CANCEL, FACE_DOWN, PASSIVE } = CNotifyTriggerSpell.Mark

/** Before the server counts an answer as missed. */
const answerMarginMs = 1500

type Trigger = logicmsg.CNotifyTriggerSpell.Data

/** Takes the server's questions: everybody sees for whom and how long, and the player gets what he can answer with. */
export class Asks {
  constructor(private readonly table: BattleTable) {}

  onAskOperate(ask: logicmsg.CAskOperate): void {
    // An ask without wait data counts down from 0.
    const seconds = ask.wait_data?.wait_time ?? 0
    // Whatever the player was choosing is over.
    if (ask.wait_role.some(BattleMgr.isSelf)) BattleMgr.endOperate()
    // A seat that isn't known is passed over, and the others still get their countdown.
    for (const id of ask.wait_role) {
      const role = BattleMgr.getRoleById(id)
      role?.startWait(seconds)
      if (role && BattleMgr.isSelf(id)) this.operateSelf(role, ask, seconds)
    }
  }

  private operateSelf(role: RoleData, ask: logicmsg.CAskOperate, seconds: number): void {
    BattleMgr.operateType = BattleOperateType.duel
    const spell = role.getSpell(ask.spell_id)
    // An ask of another type still goes to the skill if the skill says that it can take it.
    if (spell && (ask.opt_type === CAskOperate.OperateType.SPELL || spell.canResponseWhenAskOperate)) {
      spell.canCancel = ask.can_cancel
      // Comes before `causeOf`, which reads the skill's prompt to see whether it already names the
      // caster.
      spell.parseAskData(ask.datas, ask.ask_type, ask.spell_caster_id)
      spell.cause = causeOf(spell, ask)
      // It may be in use already, for something else.
      if (!spell.responseAskoperate(ask)) BattleMgr.startSpellOperate(spell, null, true)
      return
    }
    const { COMMON } = CAskOperate.OperateType
    const { SHOU_QI_KA } = CAskOperate.CommonAskType
    // A spectator stops here, so the countdown begun by `onAskOperate` runs on.
    if (ask.opt_type !== COMMON || ask.ask_type !== SHOU_QI_KA || TableDataMgr.isSpectator) return
    // Values that weren't sent count as 0: [1, 5] gives 1 free, at most 5, and not unlimited.
    const [free = 0, most = 0, unlimited = 0] = ask.datas
    // The window is given the seconds itself, so the countdown on the seat ends.
    role.endWait()
    WinMgr.showWin(WinMgr.Battle_tmzsWin, WinMgr.None, seconds, most, 0, free, unlimited > 0)
  }

  /** A duel was won: the card that won it may be used. */
  onAskChooseUseCard(ask: logicmsg.CAskChooseUseCard): void {
    BattleMgr.emit('CAskChooseUseCard', ask)
    BattleMgr.getRoleById(ask.wait_role)?.startWait(ask.wait_time?.wait_time ?? 0)
    // The other seats are only seen to wait.
    if (!BattleMgr.isSelf(ask.wait_role)) return
    BattleMgr.endOperate()
    BattleMgr.operateType = BattleOperateType.afterDuel
    // Only the first card is used. If there is none, or its template is unknown, no new operation
    // begins, though the old one has ended.
    const card = ask.cards[0]
    const template = card && CardDataMgr.GetCardTmplData(card.template_id)
    if (!template) return
    // The skill comes from the card and not from the hero, so it is made new instead of being
    // looked up in the role.
    const spell = SpellMaps.createSpell(template.SpellId, ask.wait_role)
    spell.canCancel = ask.can_cancel
    spell.cardId = card.id
    BattleMgr.startSpellOperate(spell)
  }

  onAskChooseCard(ask: logicmsg.CAskChooseCard): void {
    // The cards are brought up to date before any choice is built on them.
    for (const { cards } of ask.datas) updateGameCards(cards)
    // Ends the player's operation whoever is asked, unlike `onAskOperate`, which does so only when
    // he is among those waiting.
    BattleMgr.endOperate()
    BattleMgr.operateType = BattleOperateType.combo
    // The zone of the first entry decides whose cards these are, and with that how the player
    // chooses.
    const owner = BattleMgr.getRoleIdByZone(ask.datas[0]?.zone_id ?? 0)
    const waiting = BattleMgr.getRoleById(ask.wait_role)
    // Left out when the player picks from somebody else's cards: there the skill or the window
    // receives the whole ask, wait time included.
    const countDown = () => waiting?.startWait(ask.wait_time?.wait_time ?? 0)
    if (!BattleMgr.isSelf(ask.wait_role)) countDown()
    else if (BattleMgr.isSelf(owner)) {
      // Cards of his own are picked through an ordinary operation.
      countDown()
      const choice = new AskChooseCard(null, ask.wait_role)
      choice.parseAskData(ask)
      choice.cause = causeOf(choice, ask)
      choice.canCancel = ask.can_cancel
      BattleMgr.startSpellOperate(choice)
    } else {
      // A skill may handle the choice itself. Otherwise the window opens, also when the role has
      // no such skill.
      const spell = waiting?.getSpell(ask.spell_id) ?? null
      if (!spell?.canResponseAskChooseCard(ask)) WinMgr.openSelectCard(ask, spell)
    }
    const caster = BattleMgr.getRoleById(ask.spell_caster_id)
    // The animation is for onlookers as well, but needs both a known caster and an owner of the
    // cards.
    if (!caster || !owner) return
    const { CATAskChooseCard } = gameconf.ClientAnimationType
    const spell = caster.getSpell(ask.spell_id)
    this.table.playSpellAnimate(CATAskChooseCard, caster.id, [owner], spell, ask.src_card_ids[0])
  }

  /** Skills that may go off now; of several the player picks one. */
  onNotifyTriggerSpell({ wait_role_id, wait_time, datas }: logicmsg.CNotifyTriggerSpell): void {
    const role = BattleMgr.getRoleById(wait_role_id)
    role?.startWait(wait_time)
    BattleMgr.endOperate()
    // Sorted as a copy and only for the player, whose line of names then has the same order as his
    // options. For others the server's order stays.
    const offered = BattleMgr.isSelf(wait_role_id) ? datas.toSorted((a, b) => a.spell_id - b.spell_id) : datas
    if (BattleMgr.isSelf(wait_role_id)) this.offer(offered, wait_role_id)
    if (!role || datas.length < 2) return
    // A skill without prompt data drops out of the line but may still be offered.
    const names = offered.flatMap(({ spell_id }) => SpellDataMgr.getSpellPromptData(spell_id)?.Name ?? [])
    const list = names.map(name => `【${name}】`).join('，')
    this.table.prompt(StringUtils.Format(words_ch.triggerMultiSpell_actionInfo, role.heroNameDesc, list), [role.id])
  }

  /** A single skill is always one of the player's own. */
  private offer(triggers: readonly Trigger[], selfId: number): void {
    // With one trigger the role it names is ignored; with several each is looked up at its own
    // role.
    const ownerOf = ({ role_id }: Trigger) => (triggers.length > 1 ? role_id : selfId)
    // Skills that their owner doesn't have are dropped. If two were sent and one is left, it
    // starts directly without a list.
    const spells = triggers.flatMap(trigger => offeredSpell(trigger, ownerOf(trigger)) ?? [])
    if (spells.length > 1) {
      const options: MultiSelectData[] = spells.map(spell => ({ spell, label: spell.spellName }))
      // A tap on a skill may use it at once: nothing asks afterwards whether he wants it.
      const mayDecline = spells.every(({ canCancel }) => canCancel)
      // One skill that can't be declined is enough to take the cancel option away from the whole
      // list.
      if (mayDecline) options.push({ label: words_ch.cancel })
      BattleMgr.emit('multiSelect', options, false, mayDecline ? words_ch.multSelect_skill : '')
    } else if (spells[0]) BattleMgr.startTriggerSpell(spells[0])
  }

  onDyinghelp({ wait_role_id, wait_time, card_spell, target_id, is_first }: logicmsg.CAskDyingHelp): void {
    const role = BattleMgr.getRoleById(wait_role_id)
    if (!role) return
    role.startWait(wait_time)
    // Free play stops for everybody while somebody is dying, whether or not the player is the one
    // asked.
    BattleMgr.isActive = false
    if (BattleMgr.isSelf(wait_role_id)) {
      BattleMgr.endOperate()
      const help = new AskDyingHelp(null, wait_role_id)
      help.parseAskData(card_spell, target_id)
      BattleMgr.startSpellOperate(help)
    }
    const dying = BattleMgr.getRoleById(target_id)
    // Seats are asked one after another about the same hero; only the first ask writes the line,
    // so it isn't repeated.
    if (!is_first || !dying) return
    const text = StringUtils.Format(words_ch.dying_actionInfo, dying.heroNameDesc, dying.hp)
    this.table.prompt(text)
    this.table.battleInfo.addRecord(target_id, text)
  }

  /** May the card that is about to act be stopped? */
  onAskCancelCardEffect(ask: logicmsg.CAskCancelCardEffect): void {
    for (const { role_id } of ask.waits) {
      // For a spectator even the seat he watches just counts down, and nothing is answered in its
      // name.
      if (BattleMgr.isSelf(role_id) && !TableDataMgr.isSpectator) this.cancelCardSelf(role_id, ask)
      else BattleMgr.getRoleById(role_id)?.startWait(ask.wait_time)
    }
  }

  /** Declines by itself for a player who holds no card against it, or who wants to be asked only about himself. */
  private cancelCardSelf(roleId: number, ask: logicmsg.CAskCancelCardEffect): void {
    const role = BattleMgr.getRoleById(roleId)
    BattleMgr.endOperate()
    // Declined at once and without a countdown, as the target is somebody else.
    if (BattleMgr.onlyCancelSelf && !BattleMgr.isSelf(ask.target_id)) BattleMgr.answers?.cancel()
    else if (GameCore.disableAutoSkip || role?.getHandcardCountBySpellId(SpellIds.JINZHI)) {
      // Reached with a fitting card in hand, or without one when automatic skipping is off.
      role?.startWait(ask.wait_time)
      const cancel = new AskCancelCard(null, roleId)
      cancel.parseAskData(ask)
      BattleMgr.startSpellOperate(cancel)
    } else {
      // `true` marks a countdown that will be answered without the player.
      role?.startWait(ask.wait_time, true)
      // An answer at once would tell the others that he holds no such card: it comes after a moment, but in time.
      const left = ask.wait_time * 1000 - WebSocketMgr.instance.queue.delay
      // With 8 s and no delay the cap is 6500 ms and never bites. With 3 s it is 1500, so a draw
      // of 2200 becomes 1500. With 8 s and a delay of 7000 the result is -500, and the answer goes
      // out at once.
      const thinking = Math.min(500 + Math.random() * 2000, left - answerMarginMs)
      if (thinking > 0) cancelLater(thinking)
      else BattleMgr.answers?.cancel()
    }
  }
}

/** Who asks for it with what, unless the question itself says so. */
function causeOf(spell: Spell, ask: { spell_id: number; spell_caster_id: number }): string {
  const caster = BattleMgr.getRoleById(ask.spell_caster_id)
  const name = SpellDataMgr.getSpellPromptData(ask.spell_id)?.Name
  // Empty when the caster is unknown or the player himself, when the skill has no name, or when
  // the prompt names the hero already, so that he isn't read twice.
  if (!caster || caster.isSelf || !name || spell.promptAsking.includes(caster.heroNameDesc)) return ''
  return StringUtils.Format(words_ch.asked_by, caster.heroNameDesc, name)
}

function offeredSpell(trigger: Trigger, ownerId: number): Spell | null {
  const spell = BattleMgr.getRoleById(ownerId)?.getSpell(trigger.spell_id) ?? null
  if (!spell) return null
  spell.parseTriggerData(trigger)
  // All three flags are written each time, set or not, because the skill object belongs to the
  // role and would otherwise keep those of an earlier offer.
  spell.canCancel = !(trigger.mark & CAN_NOT_CANCEL)
  spell.needFaceupWhenTrigger = !!(trigger.mark & FACE_DOWN)
  spell.isPassiveWhenTrigger = !!(trigger.mark & PASSIVE)
  return spell
}
