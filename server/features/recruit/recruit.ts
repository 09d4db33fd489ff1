/*
 * Runs a draw from request to reward. After the config row is found, the draw is paid for by
 * ticket, gold, a free turn or a VIP gift; the items are rolled, given, counted for quests and, if
 * rare, announced later. A player's first draw from a category may have one item swapped for
 * something still lacking, and finished guarantee quests are paid at the end. Two fields of the
 * player's state carry this between requests: the free draws used and the categories already drawn
 * from.
 */
import type { ItemPair, RecruitConfRow, RecruitParam } from '#common/tables/rows'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { isBetween, tomorrow } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { praisePlayer } from '#server/features/guild/logs'
import { advance } from '#server/features/quests'
import { goldId, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { addVipExp } from '#server/inventory/growth'
import { takeFreeTime } from '#server/inventory/privileges'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'
import { say } from '#server/say'
import { row } from '#server/tables'
import { drawOne } from './draws'
import { missing, payGuarantees } from './guarantees'

/**
 * Adds this feature's fields to the shared player state; their starting values come from state()
 * in the export below.
 */
declare module '#server/accounts/Account' {
  interface PlayerState {
    /**
     * Keyed by category. The daily reset empties it, while knownRecruits stays.
     */
    freeRecruits: Record<number, cmsg.CNotifyRecruitFreeData.FreeData>
    /** Categories that the player has drawn from. */
    knownRecruits: number[]
  }
}

const { RecruitCategoryType, RecruitType, QuestConditionType, ItemType, ChatChannelType, ChatMsgType } = gameconf
const { GuildMemberLogGetHero, GuildMemberLogGetBuildCard } = gameconf.GuildMemberLogType
const { ItemChangeReason } = gamedef
const { UCT_TODAY_FREE_RECRUIT_SPIRIT_USED_TIMES } = gamedef.UserCounterType

const { HRTSuperRare } = gameconf.HeroRarityType
const { BCQTLegend } = gameconf.BuildCardQualityType
/** The player turns the cards over first. */
const announceDelayMs = 15_000

const { RCTHero, RCTSkin, RCTBuildCard, RCTHeroSpirit, RCTGold } = RecruitCategoryType
/**
 * draw looks a category up here without a check, so each one that can be recruited needs an entry.
 */
const kinds: Record<number, { reason: gamedef.ItemChangeReason; quest: gameconf.QuestConditionType }> = {
  [RCTHero]: { reason: ItemChangeReason.ICR_HERO_RECRUIT, quest: QuestConditionType.QCTDrawHero },
  [RCTSkin]: { reason: ItemChangeReason.ICR_SKIN_RECRUIT, quest: QuestConditionType.QCTDrawSkin },
  [RCTBuildCard]: { reason: ItemChangeReason.ICR_BUILD_CARD_RECRUIT, quest: QuestConditionType.QCTDrawBuildCard },
  [RCTHeroSpirit]: { reason: ItemChangeReason.ICR_HERO_SPIRIT_RECRUIT, quest: QuestConditionType.QCTRecruitSpirit },
  [RCTGold]: { reason: ItemChangeReason.ICR_RECRUIT_BY_GOLD, quest: QuestConditionType.QCTRecruitTimes },
}

/**
 * Returns 0 when the cost is settled, otherwise an error code. The free type costs a turn instead
 * of items.
 */
function pay(player: Player, category: gameconf.RecruitCategoryType, param: RecruitParam): number {
  const { state, server } = player
  if (param.RecruitType !== RecruitType.RTFree) {
    const { ReqItemId = 0, ReqItemCount = 0, GoldCost = 0 } = param
    // The ticket is listed when its count is above zero, whereas gold is listed even at 0. Both go
    // in one call, so a single result covers the whole price.
    return take(player, [
      ...(ReqItemCount ? [{ Id: ReqItemId, Count: ReqItemCount }] : []),
      { Id: goldId, Count: GoldCost },
    ])
  }
  const free = state.freeRecruits[category]
  if ((param.LevelReq ?? 0) > state.user.level) return errors.levelTooLow
  // Having no record means that the turn is unused. The record written below says one of one used,
  // which blocks the category until dailyReset removes it.
  if (free && (free.used_times >= free.total_times || free.next_refresh_time >= server.now)) return errors.noFreeRecruit
  const used = (state.freeRecruits[category] = new cmsg.CNotifyRecruitFreeData.FreeData({
    category,
    total_times: 1,
    used_times: 1,
    next_refresh_time: tomorrow(server.now),
  }))
  player.tell(cmsg.CNotifyRecruitFreeData, { datas: [used] })
  return 0
}

/** Everybody hears of a rare find. */
function announce(player: Player, packs: readonly ItemPair[]): void {
  const items = packs.flatMap(({ Id }) => row('item', 'ItemConf', 'Id', Id) ?? [])
  // Collects the EffectId, the number of the hero or card itself, not that of the item that holds
  // it.
  const found = (type: gameconf.ItemType, isRare: (id: number) => boolean) =>
    items.flatMap(({ ItemType: kind, EffectId: id = 0 }) => (kind === type && isRare(id) ? [{ id }] : []))
  const heroes = found(ItemType.ITCardHero, id => row('heroes', 'HeroCardConf', 'Id', id)?.Rarity === HRTSuperRare)
  const build_cards = found(ItemType.ITCardBuild, id => row('cards', 'BuildCardConf', 'Id', id)?.Quality === BCQTLegend)
  const line = { channel: ChatChannelType.ChatChannelSystem, is_marquee: true }
  const tell = (msg_type: gameconf.ChatMsgType, param: Init<gamedef.ChatMessage.Param>) =>
    say(player.server, personOf(player), { ...line, msg_type, param })
  // Heroes and build cards are told apart, so a draw of ten with both makes two messages and two
  // guild entries, each naming all finds of its kind.
  if (heroes.length) {
    tell(ChatMsgType.ChatMsgRecruitHero, { heroes })
    praisePlayer(player, { log_type: GuildMemberLogGetHero, hero_ids: heroes.map(each => each.id) })
  }
  if (build_cards.length) {
    tell(ChatMsgType.ChatMsgRecruitBuildCard, { build_cards })
    praisePlayer(player, { log_type: GuildMemberLogGetBuildCard, build_cards: build_cards.map(each => each.id) })
  }
}

/** VIPs call a spirit for nothing now and then, and say so by offering no ticket. */
const isGift = (category: number, { RecruitType: type }: RecruitParam, offered: gameconf.ItemPack | null) =>
  category === RCTHeroSpirit && type === RecruitType.RTOne && !offered

/**
 * Turns the result of taking a free time into the error codes that draw expects, with 0 for
 * success.
 */
const takeGift = (player: Player): number =>
  takeFreeTime(player, 'FreeRecruitSpiritTimes', UCT_TODAY_FREE_RECRUIT_SPIRIT_USED_TIMES) ? 0 : errors.noFreeRecruit

/** The first draw brings something to play with. */
function firstDraw(player: Player, category: gameconf.RecruitCategoryType): ItemPair | undefined {
  const { state } = player
  if (state.knownRecruits.includes(category)) return
  // Noted before the search, so the chance is spent even if nothing is lacking. For categories
  // other than heroes and build cards missing finds nothing, and the draw stays as rolled.
  state.knownRecruits.push(category)
  return missing(player, category)
}

function draw(
  player: Player,
  { Category: category }: RecruitConfRow,
  param: RecruitParam,
  offered: gameconf.ItemPack | null,
): number {
  // A single spirit draw without a ticket goes to the gift alone: when no free time is left it
  // fails and does not fall back to paying. The offered item matters just by being there or not,
  // as the price comes from param.
  const error = isGift(category, param, offered) ? takeGift(player) : pay(player, category, param)
  if (error) return error
  const count = param.RecruitType === RecruitType.RTTen ? 10 : 1
  const { reason, quest } = kinds[category]!
  const packs = Array.from({ length: count }, () => drawOne(category, player.server.random))
  const first = firstDraw(player, category)
  // Replaces the first rolled item instead of adding one, so a single draw still gives one and a
  // draw of ten gives ten. It must precede give and announce, which both read packs.
  if (first) packs[0] = first
  give(player, packs, reason)
  player.server.later(announceDelayMs, () => announce(player, packs))
  advance(player, quest, count)
  // Gold draws have just advanced this same quest type as their own, and would otherwise count
  // double.
  if (category !== RCTGold) advance(player, QuestConditionType.QCTRecruitTimes, count)
  // Comes after the counting, because payGuarantees claims only quests whose status is already
  // complete.
  payGuarantees(player, category)
  if (param.VipExp) addVipExp(player, param.VipExp, gamedef.VipExpChangeReason.VIP_EXP_CHANGE_REASON_GET_HERO)
  return 0
}

export default {
  state: () => ({ freeRecruits: {}, knownRecruits: [] }),
  dailyReset(player) {
    player.state.freeRecruits = {}
    player.tell(cmsg.CNotifyRecruitFreeData, { is_update_all: true })
  },
  greet(player) {
    player.tell(cmsg.CNotifyRecruitFreeData, { is_update_all: true, datas: Object.values(player.state.freeRecruits) })
  },
  requests: {
    CReqRecruit(player, { id, recruit_type, req_item }) {
      const conf = row('recruit', 'RecruitConf', 'Id', id)
      const param = conf?.Params.find(each => each.RecruitType === recruit_type)
      // An unknown id, a type that the row lacks or a row past its EndTime stops here, before
      // anything is charged. Later failures are answered with the error code and the id.
      if (!conf || !param || !isBetween(player.server.now, undefined, conf.EndTime)) return errors.badRequest
      return { error_code: draw(player, conf, param, req_item), id }
    },
  },
} satisfies Feature
