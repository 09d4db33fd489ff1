/*
 * Deals a player the guild quests of the day and remembers them in his state. The first call on a
 * new day draws them by his level, and later calls that day return the same ids, so a level gained
 * meanwhile changes nothing until the next deal.
 */
import type { QuestConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { levelToDo } from '#server/inventory/reach'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { conditions } from './questConditions'

const { QuestType, QuestTagType } = gameconf

const guildQuests = (level: number) =>
  rows('quest', 'QuestConf').filter(
    each => each.QuestType === QuestType.QTGuildDaily && levelToDo(each, conditions(each.QuestId)) <= level,
  )

/** Two tasks and a bounty for the day, and the sign-in. */
export function guildTasks({ state, server }: Player): readonly number[] {
  const { guildTasks: dealt } = state
  if (dealt.day === state.day) return dealt.ids
  const signIn = rows('guild', 'GuildGlobalConf')[0]?.GuildSignInQuestId ?? 0
  const isBounty = ({ Tag }: QuestConfRow) => !!Tag?.includes(QuestTagType.QTTReward)
  const quests = guildQuests(state.user.level)
  // dealt still holds the ids of the last deal here, so ordinary tasks do not come twice in a row.
  // The sign-in is left out because it is added by itself below.
  const fresh = quests.filter(each => each.QuestId !== signIn && !dealt.ids.includes(each.QuestId))
  // Bounties are drawn from the whole list, so the last one may come again.
  const bounties = quests.filter(isBounty)
  const picked = [
    ...server.random.some(
      fresh.filter(each => !isBounty(each)),
      2,
    ),
    ...server.random.some(bounties, 1),
  ]
  // The sign-in stands first, then up to two tasks and one bounty.
  state.guildTasks = { day: state.day, ids: [signIn, ...picked.map(each => each.QuestId)] }
  return state.guildTasks.ids
}
