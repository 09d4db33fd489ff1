/*
 * Settles a finished battle for one player: pays experience and gold, updates the win and loss
 * totals, and keeps a history. played runs the three steps on the same battle. Daily counters in
 * the player's state cap the base pay, and the details of who took part are stored under the
 * battle's number, where the request at the end looks them up.
 */
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { firstItemOfType, GOLD, stock } from '../bag'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import { addExp } from '../growth'
import type { Player } from '../Player'
import type { Played } from '../playContest'
import { row } from '../tables'

declare module '../Account' {
  interface PlayerState {
    results: gamedef.GameResultData
    records: gamedef.UserGameRecord[]
    /** Who took part in the latest of them, by the battle's number. */
    recordDetails: Record<string, cmsg.CRespGameRecordDetailInfo.Record>
  }
}

const { GRTWin, GRTLose } = gameconf.GameResultType
const { UCT_TODAY_GAME_REWARD_EXP, UCT_TODAY_GAME_REWARD_GOLD } = gamedef.UserCounterType
const { DT_BASE, DT_VIP, DT_ITEM_BONUS } = gamedef.GameOver.DetailType
const { MVP, ESCAPE, EXP_LIMIT, GOLD_LIMIT } = gamedef.GameOver.Mark
const { ITExpBonus, ITGoldBonus, ITRefineStone } = gameconf.ItemType

/** What a battle brings, and the most that all battles of a day bring. */
const WIN = { exp: 120, gold: 80 }
/**
 * For every battle that is not won, unless the player escaped, which brings nothing.
 */
const OTHERWISE = { exp: 60, gold: 30 }
/**
 * This limit and the next hold for the base amounts; what VIP and bonus cards add is not counted.
 */
const DAILY_EXP = 3000
const DAILY_GOLD = 2000
const RECORDS_KEPT = 100
const DETAILS_KEPT = 20

/** The base, then what the VIP level and a bonus card add to it, each in percent. */
function parts({ state, server }: Player, base: number, vipPercent: number, card: gameconf.ItemType) {
  // The state holds the time at which the bonus runs out; a missing entry counts as 0 and so as
  // over.
  const isCardActive = (state.bonuses[card] ?? 0) > server.now
  const cardPercent = isCardActive ? (firstItemOfType(card)?.EffectValues?.[0] ?? 0) : 0
  const added = { [DT_VIP]: vipPercent, [DT_ITEM_BONUS]: cardPercent }
  // Rounded down for each bonus: 15% of 30 gold is 4.5 and gives 4. Bonuses of 0 are left out
  // below, but the base stays even at 0.
  const bonuses = Object.entries(added).map(([type, percent]) => [type, Math.floor((base * percent) / 100)])
  return { [DT_BASE]: base, ...Object.fromEntries(bonuses.filter(([, amount]) => amount)) } as Record<number, number>
}

/** Counts what today's battles brought; beyond the limit they bring nothing. */
function withinLimit({ state }: Player, counter: gamedef.UserCounterType, most: number, amount: number): number {
  const before = state.counters[counter] ?? 0
  // With 2950 of 3000 already earned, a win of 120 brings 50. The inner max keeps the result from
  // going negative if the counter is past the limit.
  const left = Math.min(amount, Math.max(0, most - before))
  state.counters[counter] = before + left
  return left
}

function reward(player: Player, { isWon, isEscaped, game_id, marks, result }: Played): void {
  const { user, vip } = player.state
  const bonus = user.is_vip_active ? row('user', 'VipLevelConf', 'Level', vip.level) : undefined
  // Escaping is tested first, so it pays nothing even when the side has won.
  const base = isEscaped ? { exp: 0, gold: 0 } : isWon ? WIN : OTHERWISE
  const exp = withinLimit(player, UCT_TODAY_GAME_REWARD_EXP, DAILY_EXP, base.exp)
  const gold = withinLimit(player, UCT_TODAY_GAME_REWARD_GOLD, DAILY_GOLD, base.gold)
  // marks belongs to the battle data passed in and is changed in place; it becomes the bit mask
  // sent below.
  if (exp < base.exp) marks.add(EXP_LIMIT)
  if (gold < base.gold) marks.add(GOLD_LIMIT)
  if (result.is_mvp) marks.add(MVP)
  if (isEscaped) marks.add(ESCAPE)

  // The percentages apply to what the limit left over, so a player at the limit gets no bonus
  // either.
  const exps = parts(player, exp, bonus?.LevelExpBonus ?? 0, ITExpBonus)
  const golds = parts(player, gold, bonus?.CoinBonus ?? 0, ITGoldBonus)
  // The stone needs a win that still brought gold, so it stops with the daily gold limit. If no
  // such item exists, one gold takes its place.
  const items = isWon && gold ? [{ Id: firstItemOfType(ITRefineStone)?.Id ?? GOLD, Count: 1 }] : []
  const sum = (all: Record<number, number>) => Object.values(all).reduce((a, b) => a + b, 0)
  addExp(player, sum(exps), gamedef.ItemChangeReason.ICR_GAME_REWARD)
  stock(player, [{ Id: GOLD, Count: sum(golds) }, ...items])
  // withinLimit has changed the counters by now, so the client receives today's new totals.
  player.tell(cmsg.CNotifyUpdateUserCounter, { value: player.state.counters })
  const details = <D>(all: Record<number, number>, detail: (amount: number) => Init<D>) =>
    Object.fromEntries(Object.entries(all).map(([type, amount]) => [type, detail(amount)]))
  // Each mark sets the bit of its own number: marks 1 and 3 together give 2 + 8 = 10.
  player.show(cmsg.CNotifyUserPersonalGameReward, {
    game_id,
    mark: [...marks].reduce((bits, mark) => bits | (1 << mark), 0),
    exp_detail: details(exps, amount => ({ exp: amount })),
    gold_detail: details(golds, amount => ({ gold: amount })),
    item_detail: items.length ? { [DT_BASE]: { items } } : {},
  })
}

function record(player: Player, { mode, result, roles, game_id, startTime, isEscaped }: Played): void {
  const { state, server } = player
  // The totals are kept per rule type and start at the first battle of that type. A result that is
  // neither win nor loss raises just total_count.
  const count = (state.results.rule_record[mode.RuleType] ??= new gamedef.GameResultData.RuleRecord())
  count.total_count++
  if (result.result === GRTWin) count.win_count++
  if (result.result === GRTLose) count.lose_count++
  player.tell(cmsg.CNotifyUpdateUserGameResultData, { game_result_data: state.results })

  const { hero_id, is_mvp, game_title } = result
  // May find nobody; skin, cards and figure are then left undefined in the entry.
  const role = roles.find(each => each.user_id === player.id)
  const entry = new gamedef.UserGameRecord({
    game_id,
    mode_id: mode.ModeId,
    game_start_time: startTime,
    game_end_time: server.now,
    hero_id,
    skin_id: role?.skin_id,
    build_cards: role?.deck,
    figure: role?.figure,
    hero_force: row('heroes', 'HeroCardConf', 'Id', hero_id)?.Force,
    result: result.result,
    is_escape: isEscaped,
    is_mvp,
    game_title,
  })
  // New entries go to the end, so the slice drops the oldest beyond 100. The client is sent the
  // new entry alone.
  state.records = [...state.records, entry].slice(-RECORDS_KEPT)
  player.tell(cmsg.CNotifyUpdateGameRecord, { game_records: [entry] })
}

/** Keeps who took part, for as many battles as the player may want to look at. */
function keepDetails({ state, server }: Player, { mode, game_id, contestants, results, roles }: Played): void {
  const user_detail = roles.map(({ seat, hero, skin_id, force, deck, figure, firstFigure, isBoss }) => {
    // Seats count from 1 and the array from 0. A seat without a contestant or result keeps its
    // line, with those fields undefined.
    const { nickname, gender, avatar_data, user_id } = contestants[seat - 1]?.user ?? {}
    const { result, is_mvp, game_title } = results.find(each => each.seat_id === seat) ?? {}
    const user = { user_id, nickname, gender, avatar_data, result, is_mvp, game_title }
    const lineup = { hero_id: hero, skin_id, hero_force: force, build_cards: deck }
    return { ...user, ...lineup, figure, ori_figure: firstFigure, is_boss: isBoss }
  })
  const { Record } = cmsg.CRespGameRecordDetailInfo
  const details = new Record({ mode_id: mode.ModeId, game_end_time: server.now, user_detail })
  // 1 - 20 is -19, so the last 19 entries stay and the new battle makes 20.
  const kept = Object.entries(state.recordDetails).slice(1 - DETAILS_KEPT)
  state.recordDetails = Object.fromEntries([...kept, [String(game_id), details]])
}

/** Experience, gold and the player's records of battles. */
export default {
  state: () => ({ results: new gamedef.GameResultData(), records: [], recordDetails: {} }),
  played(player, battle) {
    reward(player, battle)
    record(player, battle)
    keepDetails(player, battle)
  },
  requests: {
    CReqGameRecordDetailInfo({ state }, { game_id }) {
      // Uses the same text key as keepDetails. A battle that has dropped out of the kept ones is
      // answered with noRecord, even if it still stands in the longer list of records.
      const record = state.recordDetails[String(game_id)]
      return record ? { record } : errors.noRecord
    },
  },
} satisfies Feature
