/*
 * Runs a series of duels within one battle: bans once, then heroes, a game and a clean table, over
 * and over. `playGame` turns the `Decided` that ends a game into a plain winner, and `play` throws
 * one of its own when the series is won. In between, `clearSeat` and `clearTable` must undo
 * whatever a game left on the same roles and zones. The finished games and the bans live beside
 * the mode object, where `replay` finds them for somebody who comes back.
 */
import { MoveCardType } from '#common/GameEnum'
import type { ModeConfRow } from '#common/tables/rows'
import { cmsg, gameconf, logicmsg } from '#schema/messages'
import { endCombo } from '#server/battle/rules/combo'
import { move, showZone } from '#server/battle/rules/moves'
import { praisesOf } from '#server/battle/rules/praises'
import { fillPile, layOut, open, tellFirstTurn } from '#server/battle/rules/setup'
import { turns } from '#server/battle/rules/turn'
import { forgetUses } from '#server/battle/rules/uses'
import { Decided, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { removeBuff } from '#server/battle/state/buffs'
import type { Mode } from '#server/battle/state/Mode'
import type { Role } from '#server/battle/state/Role'
import { Bans } from './bans'
import { pickHeroes, poolsOf } from './pick'
import type { Seat } from './Seat'
import { tellSides } from './versus'

const { SELECT_HERO, BATTLE_ING } = logicmsg.CNotifyBestOfN1v1BattleState.State
const { GRTWin, GRTLose } = gameconf.GameResultType
const winsNeeded = 2

/** One against one until somebody has won twice. Every game needs heroes that have not fought yet. */
export function bestOf(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  // Belongs to this one mode object, so two battles must not share it.
  const played: logicmsg.CNotifyBestOfN1v1BattleResult.BattleData[] = []
  let bans: Bans | null = null
  return {
    conf,
    areFriends: (one, other) => one === other,
    *play(battle) {
      const bySeat = new Map(battle.roles.map((role, i) => [role, seats[i]!]))
      battle.firstSeat = battle.random.between(1, seats.length)
      layOut(battle)
      tellSides(battle, ({ seat }) => seat - 1)
      let pools = poolsOf(bySeat)
      bans = new Bans(battle, pools)
      // Without a ban setting this runs zero rounds, which still marks the bans as over, as
      // `replay` needs.
      yield* bans.run(conf.LadderHeroBanParam?.BanCount ?? 0)
      pools = bans.left
      for (let battle_seq = 1; ; battle_seq++) {
        if (battle_seq > 1) passFirstTurn(battle)
        battle.tell(logicmsg.CNotifyBestOfN1v1BattleState, { battle_seq, state: SELECT_HERO })
        yield* pickHeroes(battle, bySeat, pools, true)
        battle.tell(logicmsg.CNotifyBestOfN1v1BattleState, { battle_seq, state: BATTLE_ING })
        const winner = yield* playGame(battle)
        // Must come before the seats are cleared, because that wipes the hero that the record
        // needs.
        battle.series.push(gameOf(battle, winner))
        const user_data = battle.roles.map(({ user_id, hero }) => ({ user_id, hero_id: hero }))
        const { BattleData } = logicmsg.CNotifyBestOfN1v1BattleResult
        const battle_data = new BattleData({ battle_seq, win_user_id: winner.user_id, user_data })
        played.push(battle_data)
        battle.tell(logicmsg.CNotifyBestOfN1v1BattleState, { battle_seq, state: BATTLE_ING, battle_data })
        // Leaves the endless loop after two or three games, and before the cleaning, so the last
        // table stays as it was.
        if (played.filter(each => each.win_user_id === winner.user_id).length >= winsNeeded) throw new Decided([winner])
        // Reads `role.hero`, so it has to run before `clearSeat` sets it to 0. Of the heroes 1, 3,
        // 4 a player who fought with 3 keeps 1 and 4.
        pools = new Map([...pools].map(([role, heroes]) => [role, without(heroes, role.hero)]))
        battle.isOpen = false
        for (const role of battle.roles) clearSeat(battle, role)
        clearTable(battle)
      }
    },
    // Undefined lets the game go on while both live.
    winners: ({ living }) => (living.length < 2 ? living : undefined),
    // A game that is given up midway is recorded, but not one whose heroes are still being chosen.
    givenUp(battle, [winner]) {
      if (winner && battle.isOpen) battle.series.push(gameOf(battle, winner))
    },
    replay(battle, to) {
      // Bans matter while heroes are chosen; during an open game they are not repeated.
      if (!battle.isOpen) bans?.tell(to)
      battle.tell(logicmsg.CNotifyBestOfN1v1BattleResult, { battle_data: played }, to)
      // The battle that they choose for begins with its number.
      const next = { battle_seq: played.length + 1, state: SELECT_HERO }
      if (!battle.isOpen && bans?.isOver) battle.tell(logicmsg.CNotifyBestOfN1v1BattleState, next, to)
    },
  }
}

/** As the records keep it. */
function gameOf({ roles }: Battle, winner: Role) {
  return new cmsg.CRespGameRecordDetailInfo.SeriesBattle({
    win_user_id: winner.user_id,
    user_data: roles.map(role => ({
      user_id: role.user_id,
      hero_id: role.hero,
      skin_id: role.skin_id,
      build_cards: [...role.deck],
      game_title: praisesOf(role, roles, role === winner),
      result: role === winner ? GRTWin : GRTLose,
    })),
  })
}

function* playGame(battle: Battle): Steps<Role> {
  fillPile(battle)
  showZone(battle, battle.pile)
  open(battle)
  try {
    yield* turns(battle)
  } catch (error) {
    // A decision without a winner and all other errors pass through, so they end the whole battle
    // instead of one game.
    if (error instanceof Decided && error.winners[0]) return error.winners[0]
    throw error
  }
  throw new Error('turns end only with a decision')
}

/** The last hero may fight again. */
const without = (heroes: readonly number[], used: number) =>
  heroes.length > 1 ? heroes.filter(each => each !== used) : heroes

/** Each game begins with another seat. */
function passFirstTurn(battle: Battle): void {
  // Counts round the table from 1: with two seats, 1 becomes 2, and 2 % 2 + 1 is 1 again.
  battle.firstSeat = (battle.firstSeat % battle.roles.length) + 1
  tellFirstTurn(battle)
}

function clearSeat(battle: Battle, role: Role): void {
  // Goes through a copy, so that the loop does not skip a buff when the list shrinks under it.
  for (const buff of [...role.buffs]) removeBuff(battle, buff)
  const cards = [...role.hand.cards, ...role.equip.cards, ...role.judge.cards]
  // Cards from hand, equipment and judgement go to the discard pile first; `clearTable` then
  // empties that too, so it has to run after all seats are cleared.
  if (cards.length) move(battle, cards, battle.discard, MoveCardType.MoveCardTypeDiscard)
  role.build.cards.length = 0
  role.skills.length = 0
  forgetUses(battle, role)
  role.memory.clear()
  // Tells the end of an open combo, or the next game would seem to begin in the middle of it.
  if (role.combo) endCombo(battle, role)
  role.hero = 0
  role.isDead = role.isDying = false
  role.changed()
  battle.tell(logicmsg.CNotifyAliveState, { id: role.id, is_alive: true })
  battle.tell(logicmsg.CNotifySetHero, { id: role.id })
}

function clearTable(battle: Battle): void {
  // The cards vanish without being moved, so each emptied zone is shown again; `playGame` fills
  // the pile anew.
  for (const zone of [battle.pile, battle.discard, battle.stack, battle.duel, battle.removed]) {
    zone.cards.length = 0
    showZone(battle, zone)
  }
  battle.round = 0
  battle.turn = null
}
