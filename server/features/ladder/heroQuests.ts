/*
 * Deals each ladder a few quests, each to win with a named hero, and pays gold for those
 * completed. A quest goes from incomplete to complete to rewarded, and the records lie in
 * player.state.heroQuests, one for each ladder type. Dealing replaces a ladder's record, so
 * dealHeroQuests and refreshHeroQuests first mail the rewards that were earned but not claimed.
 */
import { cmsg, gamedef } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import { errors } from '#server/errors'
import { goldId, summed, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { sendMail } from '#server/inventory/sendMail'
import { seasons } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'

const { LADDER_HERO_QUEST_STATUS_INCOMPLETE, LADDER_HERO_QUEST_STATUS_COMPLETE, LADDER_HERO_QUEST_STATUS_REWARD } =
  gamedef.LadderHeroQuestStatus
const questsOffered = 3
const reward = [{ Id: goldId, Count: 800 }]

const conf = () => rows('global_conf', 'GlobalConf')[0]
const ofType = ({ state }: Player, type: number) => state.heroQuests.find(each => each.ladder_type === type)

/** What was earned and not taken before others are dealt comes by mail. */
function sendForgotten(player: Player, quests: readonly gamedef.LadderHeroDailyQuest[]): void {
  // Quests already claimed have another status, so they are not paid twice.
  const earned = quests.filter(({ status }) => status === LADDER_HERO_QUEST_STATUS_COMPLETE)
  const items = summed(earned.flatMap(({ rewards }) => rewards))
  const content = '您完成了天梯神灵任务，未领取的奖励随信附上。'
  if (items.length) sendMail(player, { subject: '未领取的任务奖励', content, items })
}

function deal(player: Player, ladder_type: number, free_refresh_count = 0): gamedef.UserLadderHeroDailyQuestData {
  const { state, server } = player
  // Ladder decks take only gods who stay.
  const own = Object.values(state.heroes).filter(each => !each.expire_time)
  // Must be read before the ladder's record is replaced below, or the last heroes would be
  // forgotten.
  const before = ofType(player, ladder_type)?.quests.map(each => each.hero_id) ?? []
  const others = server.random.some(
    own.filter(each => !before.includes(each.hero_id)),
    questsOffered,
  )
  const same = own.filter(each => before.includes(each.hero_id))
  // Earlier heroes fill the gaps only when new ones run short: with 5 lasting heroes and 3 named
  // before, 2 are new and 1 comes back. Whoever owns fewer than 3 gets fewer quests.
  const heroes = [...others, ...server.random.some(same, questsOffered - others.length)]
  const dealt = new gamedef.UserLadderHeroDailyQuestData({
    ladder_type,
    free_refresh_count,
    last_refresh_time: server.now,
    quests: heroes.map(({ hero_id }) => ({ hero_id, rewards: reward, status: LADDER_HERO_QUEST_STATUS_INCOMPLETE })),
  })
  state.heroQuests = [...state.heroQuests.filter(each => each.ladder_type !== ladder_type), dealt]
  return dealt
}

function tell(player: Player, data: gamedef.UserLadderHeroDailyQuestData): void {
  player.tell(cmsg.CNotifyLadderHeroDailyQuestUpdate, { ...data, is_update_all: true })
}

/** New heroes to win with, for every ladder. */
export function dealHeroQuests(player: Player): void {
  const { state } = player
  sendForgotten(
    player,
    state.heroQuests.flatMap(({ quests }) => quests),
  )
  // With the list emptied, deal knows no earlier heroes, so the same ones may be named again, and
  // the count of free refreshes starts from 0.
  state.heroQuests = []
  for (const { LadderType } of seasons(player.server.now)) tell(player, deal(player, LadderType))
}

/** The first of each ladder is done. */
export function finishHeroQuests({ state }: Player): void {
  // A player without lasting heroes has records with no quests in them, hence the check.
  for (const { quests } of state.heroQuests) if (quests[0]) quests[0].status = LADDER_HERO_QUEST_STATUS_COMPLETE
}

export function countHeroWin(player: Player, { mode, isWon, result }: Played): void {
  const data = ofType(player, mode.LadderType ?? 0)
  const quest = data?.quests.find(each => each.hero_id === result.hero_id)
  // Only an incomplete quest moves on, so another win with the same hero does not reopen one that
  // was claimed.
  if (!data || !isWon || quest?.status !== LADDER_HERO_QUEST_STATUS_INCOMPLETE) return
  quest.status = LADDER_HERO_QUEST_STATUS_COMPLETE
  tell(player, data)
}

export function refreshHeroQuests(player: Player, request: cmsg.CReqLadderHeroDailyQuestRefresh): number {
  const { ladder_type, is_free } = request
  const data = ofType(player, ladder_type)
  const price = conf()?.LadderHeroDailyQuestRefreshItem
  if (!data || !price) return errors.badRequest
  // With a limit of 1 the first free refresh passes (0 >= 1 is false) and the second is refused.
  // Paid ones carry the count over unchanged.
  if (is_free && data.free_refresh_count >= (conf()?.LadderHeroDailyQuestFreeRefreshTimes ?? 1))
    return errors.limitReached
  const error = is_free ? 0 : take(player, [price])
  if (error) return error
  // Comes after the payment, so a failed one mails nothing, and before deal, which drops the old
  // quests.
  sendForgotten(player, data.quests)
  tell(player, deal(player, ladder_type, data.free_refresh_count + (is_free ? 1 : 0)))
  return 0
}

export function claimHeroQuest(player: Player, { hero_id, ladder_type }: cmsg.CReqLadderHeroDailyQuestReward): number {
  const data = ofType(player, ladder_type)
  const quest = data?.quests.find(each => each.hero_id === hero_id)
  if (!data || quest?.status !== LADDER_HERO_QUEST_STATUS_COMPLETE) return errors.questOpen
  // Set before the reward is given, so a repeated claim ends at the check above.
  quest.status = LADDER_HERO_QUEST_STATUS_REWARD
  tell(player, data)
  give(player, quest.rewards, gamedef.ItemChangeReason.ICR_LADDER_HERO_DAILY_QUEST_REWARD)
  return 0
}
