import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import type { Feature } from '#server/Feature'
import { isPractice } from '#server/features/challenge'
import { firstItemOfType, goldId } from '#server/inventory/bag'
import { stock } from '#server/inventory/give'
import { addExp } from '#server/inventory/growth'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { isUnlocked } from '#server/unlocks'

const { UCT_TODAY_GAME_REWARD_EXP, UCT_TODAY_GAME_REWARD_GOLD } = gamedef.UserCounterType
const { DT_BASE, DT_VIP, DT_ITEM_BONUS } = gamedef.GameOver.DetailType
const { MVP, ESCAPE, EXP_LIMIT, GOLD_LIMIT } = gamedef.GameOver.Mark
const { ITBuildCardPieces, ITExpBonus, ITGoldBonus, ITRefineStone } = gameconf.ItemType

/**
 * What a battle brings, and the most that all battles of a day bring. Lessons that are known count as lost: they would be
 * the fastest way to all of it.
 */
const win = { exp: 120, gold: 80 }
/** Until the recruits open: the first victory leads to them. */
const newcomerWin = { exp: 250, gold: 80 }
const otherwise = { exp: 60, gold: 30 }
const dailyExp = 3000
const dailyGold = 2000

const winOf = (player: Player) => (isUnlocked(player, FunctionId.RECRUITMENT) ? win : newcomerWin)

/** The base, then what the VIP level and a bonus card add to it, each in percent. */
function parts({ state, server }: Player, base: number, vipPercent: number, card: gameconf.ItemType) {
  const isCardActive = (state.bonuses[card] ?? 0) > server.now
  const cardPercent = isCardActive ? (firstItemOfType(card)?.EffectValues?.[0] ?? 0) : 0
  const added = { [DT_VIP]: vipPercent, [DT_ITEM_BONUS]: cardPercent }
  const bonuses = Object.entries(added).map(([type, percent]) => [type, Math.floor((base * percent) / 100)])
  return { [DT_BASE]: base, ...Object.fromEntries(bonuses.filter(([, amount]) => amount)) } as Record<number, number>
}

/** Of use to whoever gets it: gods are refined for the adventure. */
function trophy(player: Player) {
  const [type, Count] = isUnlocked(player, FunctionId.ADVENTURE) ? [ITRefineStone, 1] : [ITBuildCardPieces, 5]
  return { Id: firstItemOfType(type)?.Id ?? goldId, Count }
}

/** Counts what today's battles brought; beyond the limit they bring nothing. */
function withinLimit({ state }: Player, counter: gamedef.UserCounterType, most: number, amount: number): number {
  const before = state.counters[counter] ?? 0
  const left = Math.min(amount, Math.max(0, most - before))
  state.counters[counter] = before + left
  return left
}

function reward(player: Player, played: Played): void {
  const { isEscaped, game_id, marks, result, stars } = played
  const isWon = played.isWon && !isPractice(player, played)
  const { user, vip } = player.state
  const bonus = user.is_vip_active ? row('user', 'VipLevelConf', 'Level', vip.level) : undefined
  const base = isEscaped ? { exp: 0, gold: 0 } : isWon ? winOf(player) : otherwise
  const exp = withinLimit(player, UCT_TODAY_GAME_REWARD_EXP, dailyExp, base.exp)
  const gold = withinLimit(player, UCT_TODAY_GAME_REWARD_GOLD, dailyGold, base.gold)
  if (exp < base.exp) marks.add(EXP_LIMIT)
  if (gold < base.gold) marks.add(GOLD_LIMIT)
  if (result.is_mvp) marks.add(MVP)
  if (isEscaped) marks.add(ESCAPE)

  const exps = parts(player, exp, bonus?.LevelExpBonus ?? 0, ITExpBonus)
  const golds = parts(player, gold, bonus?.CoinBonus ?? 0, ITGoldBonus)
  const items = isWon && gold ? [trophy(player)] : []
  const sum = (all: Record<number, number>) => Object.values(all).reduce((a, b) => a + b, 0)
  addExp(player, sum(exps), gamedef.ItemChangeReason.ICR_GAME_REWARD)
  stock(player, [{ Id: goldId, Count: sum(golds) }, ...items])
  player.tell(cmsg.CNotifyUpdateUserCounter, { value: player.state.counters })
  const details = <D>(all: Record<number, number>, detail: (amount: number) => Init<D>) =>
    Object.fromEntries(Object.entries(all).map(([type, amount]) => [type, detail(amount)]))
  player.show(cmsg.CNotifyUserPersonalGameReward, {
    game_id,
    mark: [...marks].reduce((bits, mark) => bits | (1 << mark), 0),
    exp_detail: details(exps, amount => ({ exp: amount })),
    gold_detail: details(golds, amount => ({ gold: amount })),
    item_detail: items.length ? { [DT_BASE]: { items } } : {},
    ladder_stars: stars,
  })
}

/** Experience and gold for battles. */
export default {
  played: reward,
} satisfies Feature
