import { FunctionId } from '#common/GameEnum'
import type { BattlePassSeasonConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { hasJustBegun, inDays, isBetween, isFromWrongClock, monday, secondsOf, today } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { firstItemOfType, summed } from '#server/inventory/bag'
import { give, stock } from '#server/inventory/give'
import { activateVip, addBattlePassExp, addVipExp, passLevels } from '#server/inventory/growth'
import { lacking } from '#server/inventory/lacking'
import { lose } from '#server/inventory/lose'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { isUnlocked } from '#server/unlocks'

declare module '#server/accounts/Account' {
  interface PlayerState {
    vip: gamedef.VipInfo
    battlePass: gamedef.BattlePass
    /** Those of other seasons, to which a clock that was wrong may come back. */
    otherPasses: Record<number, { pass: gamedef.BattlePass; isAdvanced: boolean }>
    weekCard: gamedef.WeekCard
    monthCard: gamedef.MonthCard
    /** Today's counters by their type. */
    counters: Record<number, number>
  }
}

const { ItemChangeReason, UserCounterType, UserDataType, VipExpChangeReason } = gamedef
const { ItemType } = gameconf
const { COMMON, ALL } = cmsg.CReqBattlePassGetReward.GetType

const advancedPass = () => firstItemOfType(ItemType.ITBattlePassAdvance)?.Id ?? 0
export const hasAdvancedPass = ({ state }: Player): boolean => advancedPass() in state.items

/**
 * The advanced pass was for one season, and so were the limits of what the pass sells. Rewards that nobody took come by
 * mail.
 */
function endSeason(player: Player): void {
  const { state } = player
  const { packs } = collect(player)
  const content = '上个赛季的通行证还有奖励没有领取，现随信附上。'
  // Whoever has never seen the pass misses nothing.
  const isSent = packs.length > 0 && isUnlocked(player, FunctionId.ADVENTURE_PASS)
  if (isSent) sendMail(player, { subject: '未领取的通行证奖励', content, items: summed(packs) })
  if (hasAdvancedPass(player)) lose(player, { items: [advancedPass()] })
  const limited = rows('shop', 'ShopItemConf').filter(
    ({ Id, BuyLimitRefreshType }) =>
      BuyLimitRefreshType === gameconf.BuyLimitRefreshType.BLRTBattlePass && Id in state.shopLimits,
  )
  for (const { Id } of limited) delete state.shopLimits[Id]
  const limit_datas = limited.map(({ Id }) => ({ data: { shop_item_id: Id } }))
  if (limit_datas.length) player.tell(cmsg.CNotifyShopItemBuyLimit, { limit_datas })
}

/** The season that has begun since the one of the player's pass. */
export function newSeason({ state, server }: Player): BattlePassSeasonConfRow | undefined {
  const season = rows('user', 'BattlePassSeasonConf').find(each => isBetween(server.now, each.StartTime, each.EndTime))
  const last = row('user', 'BattlePassSeasonConf', 'SeasonId', state.battlePass.season_id)
  return season === last || hasJustBegun(secondsOf(last?.StartTime), server.now) ? undefined : season
}

/** The pass of the running season; a new season begins anew. */
function startSeason(player: Player): void {
  const { state } = player
  const season = newSeason(player)
  if (!season) return
  const { season_id } = state.battlePass
  if (season_id) {
    state.otherPasses[season_id] = { pass: state.battlePass, isAdvanced: hasAdvancedPass(player) }
    endSeason(player)
  }
  const known = state.otherPasses[season.SeasonId]
  state.battlePass = known?.pass ?? new gamedef.BattlePass({ season_id: season.SeasonId, level: 1, week_exp: {} })
  if (known?.isAdvanced) stock(player, [{ Id: advancedPass(), Count: 1 }])
  player.tell(cmsg.CNotifyUserData, { data_types: [UserDataType.UDTBattlePass], battle_pass: state.battlePass })
}

/** A few levels of the pass are reached already, with their rewards to take. */
function fillTestAccount({ state: { battlePass } }: Player): void {
  const season = row('user', 'BattlePassSeasonConf', 'SeasonId', battlePass.season_id)
  const levels = rows('user', 'BattlePassLevelConf').filter(each => each.GroupId === season?.LevelGroupId)
  const reached = levels.find(each => each.Level === 3)
  if (reached) Object.assign(battlePass, { level: reached.Level, exp: reached.TotalExp })
}

/** Takes what the pass owes for the levels that were reached, or for one of them. */
function collect(player: Player, level?: number) {
  const { battlePass } = player.state
  const { now } = player.server
  const isAdvanced = hasAdvancedPass(player)
  const rewards: Record<number, gamedef.BattlePass.Reward> = {}
  const packs = passLevels(player)
    .filter(each => each.Level <= battlePass.level && (!level || each.Level === level))
    .flatMap(({ Level, Reward = [], AdvanceReward = [] }) => {
      const taken = (battlePass.rewards[Level] ??= new gamedef.BattlePass.Reward())
      const common = taken.reward_time ? [] : Reward
      const advanced = taken.advance_reward_time || !isAdvanced ? [] : AdvanceReward
      if (!taken.reward_time || (isAdvanced && !taken.advance_reward_time)) rewards[Level] = taken
      taken.reward_time ||= now
      if (isAdvanced) taken.advance_reward_time ||= now
      return [...common, ...advanced]
    })
  // In a later season, or after many draws, its god would be an old one.
  return { rewards, packs: lacking(player, packs) }
}

function takePassRewards(player: Player, { level, get_type }: cmsg.CReqBattlePassGetReward) {
  if (get_type !== ALL && !(get_type === COMMON && level)) return errors.badRequest
  const { rewards, packs } = collect(player, get_type === ALL ? undefined : level)
  if (!Object.keys(rewards).length) return errors.notReached
  give(player, packs, ItemChangeReason.ICR_BATTLE_PASS_LEVEL_REWARD)
  return { rewards, get_type }
}

function dailyOf(player: Player, card: gamedef.WeekCard, isWeek: boolean): number {
  const conf = rows('global_conf', 'GlobalConf')[0]
  const { now } = player.server
  if (card.expire_time <= now) return errors.notOwned
  if (card.last_get_reward_time >= today(now)) return errors.rewardTaken
  card.last_get_reward_time = now
  if (isWeek) {
    player.tell(cmsg.CNotifyWeekCardUpdate, { week_card: card })
    give(player, conf?.WeekCardDailyReward ?? [], ItemChangeReason.ICR_WEEK_CARD_DAILY_REWARD)
  } else {
    player.tell(cmsg.CNotifyMonthCardUpdate, { month_card: card })
    give(player, conf?.MonthCardDailyReward ?? [], ItemChangeReason.ICR_MONTH_CARD_DAILY_REWARD)
  }
  return 0
}

function tellCards(player: Player): void {
  const { weekCard, monthCard } = player.state
  player.tell(cmsg.CNotifyWeekCardUpdate, { week_card: weekCard })
  player.tell(cmsg.CNotifyMonthCardUpdate, { month_card: monthCard })
}

/**
 * Ends what has run out, and begins again what a clock that was wrong had ended. Answers whether that changed anything.
 */
function keepTime(time: { active_time: number; expire_time: number }, now: number): boolean {
  const isRunning = time.expire_time > now
  if (!time.expire_time || isRunning === time.active_time > 0) return false
  time.active_time = isRunning ? now : 0
  return true
}

/** Cards and VIP end on their second, also while their player is here. */
function endInTime(player: Player): void {
  const { state, server } = player
  const cards = [state.weekCard, state.monthCard].filter(card => keepTime(card, server.now))
  if (cards.length > 0) tellCards(player)
  if (!keepTime(state.vip, server.now)) return
  state.user.is_vip_active = state.vip.active_time > 0
  addVipExp(player, 0, VipExpChangeReason.VIP_EXP_CHANGE_REASON_OTHER)
}

/** Every counter, also those back at 0: the client keeps what it is not told. */
function tellCounters(player: Player): void {
  const { counters, battlePass } = player.state
  const types = Object.values(UserCounterType).filter(each => typeof each === 'number' && each > 0)
  const value = Object.fromEntries(types.map(type => [type, counters[type as number] ?? 0]))
  value[UserCounterType.UCT_BATTLE_PASS_WEEK_EXP] = battlePass.week_exp?.total_exp ?? 0
  player.tell(cmsg.CNotifyUpdateUserCounter, { value })
}

/** A running card lasts longer; of another one the day of the purchase is the first, and the last counts to its end. */
function extend({ server: { now } }: Player, card: gamedef.WeekCard | gamedef.MonthCard, days: number): void {
  const isRunning = card.expire_time > now
  if (!isRunning) card.active_time = now
  card.expire_time = inDays(isRunning ? card.expire_time : today(now) - 1, days)
}

/** VIP levels, the battle pass, week and month cards, and the counters of the day. */
export default {
  state: () => ({
    vip: new gamedef.VipInfo(),
    battlePass: new gamedef.BattlePass(),
    otherPasses: {},
    weekCard: new gamedef.WeekCard(),
    monthCard: new gamedef.MonthCard(),
    counters: {},
  }),
  gains: {
    [ItemType.ITVipExp]: (player, count) => addVipExp(player, count, VipExpChangeReason.VIP_EXP_CHANGE_REASON_ITEM),
    [ItemType.ITBattlePassExp]: (player, count, why) =>
      addBattlePassExp(player, count, why === ItemChangeReason.ICR_QUEST_REWARD),
    [ItemType.ITWeekCard](player) {
      extend(player, player.state.weekCard, rows('global_conf', 'GlobalConf')[0]?.WeekCardExpireDay ?? 7)
      tellCards(player)
    },
    [ItemType.ITMonthCard](player) {
      extend(player, player.state.monthCard, rows('global_conf', 'GlobalConf')[0]?.MonthCardExpireDay ?? 30)
      tellCards(player)
    },
  },
  prepare(player) {
    startSeason(player)
    for (const card of [player.state.weekCard, player.state.monthCard]) {
      if (isFromWrongClock(card.last_get_reward_time, player.server.now)) card.last_get_reward_time = 0
    }
    player.state.vip.level ||= 1
    player.state.user.vip_level ||= player.state.vip.level
    endInTime(player)
  },
  dailyReset(player, before) {
    const { state, server } = player
    startSeason(player)
    state.counters = {}
    if (before < monday(server.now)) state.battlePass.week_exp = new gamedef.BattlePass.WeekExp()
    tellCounters(player)
    // They can be claimed again.
    tellCards(player)
  },
  fillTestAccount,
  tickFor: endInTime,
  data: ({ state }) => ({
    data_types: [UserDataType.UDTVip, UserDataType.UDTBattlePass, UserDataType.UDTWeekCard, UserDataType.UDTMonthCard],
    vip_info: state.vip,
    battle_pass: state.battlePass,
    week_card: state.weekCard,
    month_card: state.monthCard,
  }),
  greet: tellCounters,
  requests: {
    CReqGetVipReward(player, { level }) {
      const { vip } = player.state
      const conf = row('user', 'VipLevelConf', 'Level', level)
      if (!conf || !vip.active_time || vip.level < level) return errors.notReached
      if (vip.rewards[level]?.reward_time) return errors.rewardTaken
      const reward_time = player.server.now
      vip.rewards[level] = new gamedef.VipInfo.Reward({ reward_time })
      give(player, conf.Reward ?? [], ItemChangeReason.ICR_VIP_LEVEL_REWARD)
      return { level, reward_time }
    },
    CReqBattlePassGetReward: takePassRewards,
    CReqGetWeekCardReward: player => dailyOf(player, player.state.weekCard, true),
    CReqGetMonthCardReward: player => dailyOf(player, player.state.monthCard, false),
  },
  commands: {
    vip: {
      usage: '<level>',
      help: 'sets the VIP level',
      run(player, [level]) {
        const conf = row('user', 'VipLevelConf', 'Level', Number(level))
        if (!conf) return 'There is no such VIP level.'
        const exp = Math.max(0, conf.TotalExp - player.state.vip.exp)
        activateVip(player)
        addVipExp(player, exp, VipExpChangeReason.VIP_EXP_CHANGE_REASON_GM)
      },
    },
  },
} satisfies Feature
