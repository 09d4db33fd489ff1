/*
 * Connects the requests of players with the table of their running battle. Each handler looks up
 * the seat anew, so none holds on to a battle that has ended. Requests that answer a question of
 * the table go through choose, which checks for whom the choice is made; the others, such as
 * advice, surrender or preview, act on the table directly. The hooks cover a player who comes,
 * drops out or leaves for good.
 */
import { cmsg, logicmsg } from '#schema/messages'
import { leftGame } from '#server/accounts/testAccounts'
import { preview } from '#server/battle/rules/faceUp'
import type { Choice } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { choices } from '#server/battle/table/choices'
import { debug } from '#server/battle/table/debug'
import { handOfPartner, wish } from '#server/battle/table/partners'
import { leaveContest, showTable } from '#server/contests/playContest'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import type { Player } from '#server/Player'
import { commands } from './battleCommands'

const { PLAYER_STATE_NORMAL, PLAYER_STATE_TRUSTEESHIP } = logicmsg.PlayerState

/** The player's seat at a running battle. */
function placeOf(player: Player) {
  // Undefined if no battle is running or the player has no seat at it, so callers need a single
  // check.
  const table = battleOf(player)?.table
  const role = table?.roleOf(player)
  return table && role && { table, role }
}

/** The seat for which the player chooses; without it his own is meant. */
interface Named {
  src_role_id?: number
  role_id?: number
  question: number
}

/**
 * A choice that is not possible changes nothing, and neither does one for somebody else; the player reads why and is
 * asked again.
 */
function choose(player: Player, { src_role_id, role_id, question }: Named, choice: Choice | null): number {
  const place = placeOf(player)
  if (!place) return errors.battleOver
  const { table, role } = place
  // A 0 counts as not given, hence || and not ??. For a player with role 5, ids of 0 and 0 mean
  // his own seat, while src_role_id 7 makes the choice foreign whatever role_id says.
  const isOwn = (src_role_id || role_id || role.id) === role.id
  if (isOwn && table.answer(role, choice, question)) return 0
  // A choice for another seat never reaches table.answer, so the question has to be repeated from
  // here.
  if (!isOwn) table.askAgain(role)
  return errors.badMove
}

/** Nobody gives up too early, or while a teammate still fights. */
function mayGiveUp({ mode, living, startTime }: Battle, role: Role, now: number): boolean {
  const { IsOpenSurrender, SurrenderWaitTime = 0 } = mode.conf
  // The wait must be exceeded: with 60,000, a player is refused at exactly 60,000 after the start
  // and may give up at 60,001. Where the mode does not open surrender, no wait helps.
  if (!IsOpenSurrender || now - startTime <= SurrenderWaitTime) return false
  // Only living friends with a user_id hold him back; the fallen and those without one do not.
  return !living.some(each => each !== role && each.user_id && mode.areFriends(role, each))
}

/** What players do in a running battle. */
export default {
  // The command without words starts mode 3 and leaves the gods open. A battle that is still
  // running is left as it is.
  prepare(player) {
    // The player of a test account has left a battle before the data goes out.
    if (leftGame(player.account) && !battleOf(player)) commands.battle!.run(player, [])
  },
  // Being away keeps the seat, so that CReqReconnect can bring him back to it; leaving gives up on
  // him instead.
  away(player) {
    const place = placeOf(player)
    place?.table.away(place.role)
  },
  leave(player) {
    const place = placeOf(player)
    place?.table.giveUpOn(place.role)
  },
  // The others at the table see each of these.
  limits: {
    CReqChangePlayerState: { atOnce: 10, seconds: 1 },
    CReqSelectHeroRecommend: { atOnce: 10, seconds: 1 },
    CReqSetNeedCard: { atOnce: 10, seconds: 1 },
  },
  requests: {
    // Once the role has a hero, the answer names that one and carries no error, whatever was asked
    // for. The client thus learns what really counts.
    CReqSelectHero(player, request) {
      const { hero_id, deck_id } = request
      const place = placeOf(player)
      if (!place) return errors.battleOver
      // The time may run out while the choice is on its way.
      if (place.role.hero) return { hero_id: place.role.hero }
      return { error_code: choose(player, request, { hero: hero_id, deck: deck_id }), hero_id }
    },
    CReqPreSelectHero(player, { hero_id, deck_id }) {
      const place = placeOf(player)
      if (!place) return errors.battleOver
      // Only a leaning: it does not go through choose and so leaves the question open.
      place.table.lean(place.role, { hero: hero_id, deck: deck_id })
    },
    CReqSelectHeroRecommend(player, { dest_role_id, hero_id }) {
      const place = placeOf(player)
      if (!place) return errors.battleOver
      place.table.advise(place.role, dest_role_id, hero_id)
    },
    CReqBanHero(player, request) {
      // The client names the owner of the hero by user, but choices aim at roles. If nobody here
      // has this user_id, the choice goes on without targets.
      const owner = placeOf(player)?.table.battle.roles.find(each => each.user_id === request.user_id)
      return choose(player, request, { hero: request.hero_id, targets: owner && [owner.id] })
    },
    // In this and the following requests the choice is built before choose looks for a seat, so
    // building it must not depend on a running battle.
    CReqUseCard: (player, request) => choose(player, request, choices.CReqUseCard(request)),
    CReqUseSpell: (player, request) => choose(player, request, choices.CReqUseSpell(request)),
    CReqChooseTriggerSpell: (player, request) => choose(player, request, choices.CReqChooseTriggerSpell(request)),
    CReqOperate: (player, request) => choose(player, request, choices.CReqOperate(request)),
    CReqChooseCard: (player, request) => choose(player, request, choices.CReqChooseCard(request)),
    CReqCancel: (player, request) => choose(player, request, choices.CReqCancel()),
    CReqFaceUpHero: (player, request) => choose(player, request, choices.CReqFaceUpHero()),
    CReqChangePlayerState(player, { state }) {
      const place = placeOf(player)
      if (!place) return errors.battleOver
      const isTrusting = state === PLAYER_STATE_TRUSTEESHIP
      // Anything but trusteeship is taken as normal, so a client cannot put other states on the
      // table.
      place.table.setState(place.role, isTrusting ? PLAYER_STATE_TRUSTEESHIP : PLAYER_STATE_NORMAL)
    },
    /** A notice tells whether the time stands still; among people it never does. */
    CReqPauseOrContinueGame(player, { is_pause }) {
      const place = placeOf(player)
      // Without a seat this does nothing and reports no error.
      place?.table.read(place.role, is_pause)
    },
    CReqSurrender(player) {
      const place = placeOf(player)
      // A missing battle and a surrender that comes too early get the same answer. Returning
      // nothing at the end means success.
      if (!place || !mayGiveUp(place.table.battle, place.role, player.server.now)) return errors.badMove
      place.table.surrender(place.role)
    },
    CReqPreviewSpell(player, { spell_id, is_cancel }) {
      const place = placeOf(player)
      if (!place) return errors.battleOver
      preview(place.table.battle, place.role, spell_id, !is_cancel)
    },
    CReqLookHandCard(player, { dest_role_id }) {
      const place = placeOf(player)
      const cards = place && handOfPartner(place.table.battle, place.role, dest_role_id)
      // An empty hand is still a list and gets a proper answer; only a missing one is an error.
      return cards ? { card: cards.map(({ face }) => face) } : errors.badMove
    },
    CReqSetNeedCard(player, { dest_role_id, card_id, is_cancel }) {
      const place = placeOf(player)
      const isFine = place && wish(place.table.battle, place.role, dest_role_id, card_id, !is_cancel)
      return isFine ? 0 : errors.badMove
    },
    CReqReconnect(player, { reconnect }) {
      const place = placeOf(player)
      // Declining to come back is fine when the battle is over; only the wish to return is then an
      // error.
      if (!place) return { reconnect, error_code: reconnect ? errors.battleOver : 0 }
      if (!reconnect) {
        leaveContest(player)
        return { reconnect }
      }
      // The order matters to the client: first the table, then the start mark, then what
      // table.back sends, and the finish mark last. Whatever restores the state has to stay
      // between the two marks.
      showTable(player)
      player.show(cmsg.CNotifyTableGameDataRecoverStart)
      place.table.back(place.role)
      player.show(cmsg.CNotifyTableGameDataRecoverFinished)
      return { reconnect }
    },
    CReqDebugCommand(player, { id, params, dest_id }) {
      const place = placeOf(player)
      // Everywhere else the result counts.
      if (!place || !battleOf(player)!.isTrial) return errors.badMove
      // An unknown dest_id falls back to the player's own role.
      place.table.change(battle => debug(battle, battle.role(dest_id) ?? place.role, id, params))
    },
  },
  commands,
} satisfies Feature
