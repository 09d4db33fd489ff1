/*
 * Handles a player's request to draw from a recruiting pool. The request is matched to a config
 * row and to one of its ways of paying; then the cost is taken, random items are handed out and
 * the quests that count draws move on. Free draws are remembered per category in the player's
 * state, which greet sends to the client and renew empties.
 */
import type { RecruitConfRow, RecruitParam } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { addVipExp, GOLD, give, take } from '../bag'
import { isBetween, tomorrow } from '../dates'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { row, rows } from '../tables'
import { advance } from './quests'

const { RecruitCategoryType, RecruitType, QuestConditionType, ItemType } = gameconf
const { ItemChangeReason } = gamedef

interface Pool {
  /** Place of its items in the sheet of draws. */
  draws: number
  reason: gamedef.ItemChangeReason
  quest: gameconf.QuestConditionType
}

/**
 * A category without an entry here counts as skins: draw then falls back to the skin list, the
 * skin reason and the skin quest.
 */
const pools: Partial<Record<gameconf.RecruitCategoryType, Pool>> = {
  [RecruitCategoryType.RCTHero]: {
    draws: 0,
    reason: ItemChangeReason.ICR_HERO_RECRUIT,
    quest: QuestConditionType.QCTDrawHero,
  },
  [RecruitCategoryType.RCTBuildCard]: {
    draws: 1,
    reason: ItemChangeReason.ICR_BUILD_CARD_RECRUIT,
    quest: QuestConditionType.QCTDrawBuildCard,
  },
  [RecruitCategoryType.RCTHeroSpirit]: {
    draws: 2,
    reason: ItemChangeReason.ICR_HERO_SPIRIT_RECRUIT,
    quest: QuestConditionType.QCTRecruitSpirit,
  },
  [RecruitCategoryType.RCTGold]: {
    draws: 3,
    reason: ItemChangeReason.ICR_RECRUIT_BY_GOLD,
    quest: QuestConditionType.QCTRecruitTimes,
  },
}

/** Skins have no list of their own: any skin may come. */
const skins = () =>
  rows('item', 'ItemConf')
    .filter(each => each.ItemType === ItemType.ITSkinHero && !each.ExpireType)
    .map(each => each.Id)

/**
 * Returns 0 once the cost is settled, otherwise an error code, and draw hands out nothing in that
 * case.
 */
function pay(player: Player, category: gameconf.RecruitCategoryType, param: RecruitParam): number {
  const { state, server } = player
  if (param.RecruitType !== RecruitType.RTFree) {
    const { ReqItemId = 0, ReqItemCount = 0, GoldCost = 0 } = param
    return take(player, [
      ...(ReqItemCount ? [{ Id: ReqItemId, Count: ReqItemCount }] : []),
      { Id: GOLD, Count: GoldCost },
    ])
  }
  const free = state.freeRecruits[category]
  if ((param.LevelReq ?? 0) > state.user.level) return errors.levelTooLow
  // A stored record reads one of one used, so a second free draw of the category is refused until
  // renew clears the records.
  if (free && (free.used_times >= free.total_times || free.next_refresh_time >= server.now)) return errors.noFreeRecruit
  const used = (state.freeRecruits[category] = new cmsg.CNotifyRecruitFreeData.FreeData({
    category,
    total_times: 1,
    used_times: 1,
    next_refresh_time: tomorrow(server.now),
  }))
  // Sends just the changed category, without the is_update_all flag that greet and renew set.
  player.tell(cmsg.CNotifyRecruitFreeData, { datas: [used] })
  return 0
}

function draw(player: Player, conf: RecruitConfRow, param: RecruitParam): number {
  const category: gameconf.RecruitCategoryType = conf.Category
  const pool = pools[category]
  const items = pool ? (rows('cards', 'DrawConfig')[pool.draws]?.IdList ?? []) : skins()
  // Checked before paying, so that an empty pool costs the player nothing.
  if (!items.length) return errors.notOpen
  const error = pay(player, category, param)
  if (error) return error
  // Every type but RTTen, the free one included, yields a single item.
  const count = param.RecruitType === RecruitType.RTTen ? 10 : 1
  const packs = Array.from({ length: count }, () => ({ Id: player.server.chance.anyOf(items), Count: 1 }))
  give(player, packs, pool?.reason ?? ItemChangeReason.ICR_SKIN_RECRUIT)
  advance(player, pool?.quest ?? QuestConditionType.QCTDrawSkin, count)
  // The gold pool's own quest is already QCTRecruitTimes; without this check its draws would count
  // twice.
  if (pool?.quest !== QuestConditionType.QCTRecruitTimes) advance(player, QuestConditionType.QCTRecruitTimes, count)
  if (param.VipExp) addVipExp(player, param.VipExp, gamedef.VipExpChangeReason.VIP_EXP_CHANGE_REASON_GET_HERO)
  return 0
}

export const recruit: Feature = {
  renew(player) {
    player.state.freeRecruits = {}
    player.tell(cmsg.CNotifyRecruitFreeData, { is_update_all: true })
  },
  greet(player) {
    player.tell(cmsg.CNotifyRecruitFreeData, { is_update_all: true, datas: Object.values(player.state.freeRecruits) })
  },
  requests: {
    CReqRecruit(player, { id, recruit_type }) {
      const conf = row('recruit', 'RecruitConf', 'Id', id)
      const param = conf?.Params.find(each => each.RecruitType === recruit_type)
      // No start is given, so the row's EndTime is the sole limit in time. An unknown id or a
      // recruit_type that the row does not offer ends here too.
      if (!conf || !param || !isBetween(player.server.now, undefined, conf.EndTime)) return errors.badRequest
      return { error_code: draw(player, conf, param), id }
    },
  },
}
