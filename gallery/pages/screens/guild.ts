// The windows of guilds, with a guild that is invented here.
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Type } from '#engine'
import { GuildLevelWin } from '#features/guild/home/GuildLevelWin'
import guildlevelWin from '#features/guild/home/guildlevelWin.layout'
import { MyGuildWin } from '#features/guild/home/MyGuildWin'
import myGuildWin from '#features/guild/home/myGuildWin.layout'
import { GuildCreateWin } from '#features/guild/join/GuildCreateWin'
import { GuildJoinWin } from '#features/guild/join/GuildJoinWin'
import { GuildWin } from '#features/guild/join/GuildWin'
import guildCreateWin from '#features/guild/join/guildCreateWin.layout'
import guildJoinWin from '#features/guild/join/guildJoinWin.layout'
import guildWin from '#features/guild/join/guildWin.layout'
import { GuildWriteMailWin } from '#features/guild/mail/GuildWriteMailWin'
import guildWriteMailWin from '#features/guild/mail/guildWriteMailWin.layout'
import { GuildMemberView } from '#features/guild/members/GuildMemberView'
import { GuildRankWin } from '#features/guild/ranking/GuildRankWin'
import guildRankWin from '#features/guild/ranking/guildRankWin.layout'
import { GuildRoleRightWin } from '#features/guild/roles/GuildRoleRightWin'
import guildRoleRightWin from '#features/guild/roles/guildRoleRightWin.layout'
import { GuildModifyNameWin } from '#features/guild/settings/GuildModifyNameWin'
import { GuildSettingWin } from '#features/guild/settings/GuildSettingWin'
import guildModifyNameWin from '#features/guild/settings/guildModifyNameWin.layout'
import guildSettingWin from '#features/guild/settings/guildSettingWin.layout'
import { GuildShopPreviewWin } from '#features/guild/shop/GuildShopPreviewWin'
import guildShopPreviewWin from '#features/guild/shop/guildShopPreviewWin.layout'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { BaseWindow } from '#ui/windows/BaseWindow'
import { page } from '../../page'

const { GuildMemberLogGetHero, GuildMemberLogMVP, GuildMemberLogGetBuildCard, GuildMemberLogVIPActivate } =
  gameconf.GuildMemberLogType
const { QUEST_STATUS_INCOMPLETE, QUEST_STATUS_COMPLETE } = gamedef.QuestStatus
const notice = '每晚八点集结，缺人的喊一声。冬狼之年冲进前十，奖励人人有份！'

/**
 * Most entries leave out the optional fields: userOf reads a missing gender as 1 and a missing
 * minutesAway as being online.
 */
interface Someone {
  name: string
  head: number
  border: number
  level: number
  gender?: 2
  minutesAway?: number
}
/**
 * Position carries meaning: userOf makes the user id from the index plus one, fillGuild gives
 * roles and merit by index, and deeds name members by those ids. The first entry is the leader, as
 * the guilds have leader_id 1. Reordering the list changes all of these.
 */
const people: Someone[] = [
  { name: '云中君', head: 900062, border: 100081, level: 60 },
  { name: '晨露', gender: 2, head: 900018, border: 100079, level: 54 },
  { name: '大闹天宫', head: 900052, border: 100080, level: 52, minutesAway: 25 },
  { name: '月下听潮', gender: 2, head: 900003, border: 100082, level: 47 },
  { name: '北境白狼', head: 900026, border: 100079, level: 51 },
  { name: '观星者', head: 900061, border: 100078, level: 39 },
  { name: '醉卧桃林', head: 900019, border: 100082, level: 36, minutesAway: 300 },
  { name: '三太子', head: 900057, border: 100078, level: 39, minutesAway: 3000 },
]
const applicants: Someone[] = [
  { name: '长安旧雨', head: 900021, border: 100079, level: 41 },
  { name: '瓦尔哈拉', head: 900013, border: 100080, level: 37 },
  { name: '青丘', gender: 2, head: 900033, border: 100077, level: 24 },
  { name: '赫尔墨斯的信使', head: 900009, border: 100081, level: 33 },
  { name: '沉默的法老', head: 900024, border: 100082, level: 55 },
]
/** Scores belong to the week in which the page is seen. */
const guilds = () =>
  [
    { name: '九霄云阙', level: 7, member_count: 46, join_policy_type: 1, flag_id: 2, emblem_id: 1, score: 8260 },
    { name: '冬狼之年', level: 8, member_count: 78, join_policy_type: 1, flag_id: 3, emblem_id: 5, score: 9140 },
    { name: '奥林匹斯', level: 6, member_count: 52, join_policy_type: 0, flag_id: 1, emblem_id: 3, score: 6075 },
    { name: '尼罗河畔', level: 5, member_count: 31, join_policy_type: 0, flag_id: 4, emblem_id: 4, score: 4380 },
    { name: '月海', level: 5, member_count: 44, join_policy_type: 0, flag_id: 5, emblem_id: 2, score: 3920 },
    { name: '雷霆万钧', level: 4, member_count: 27, join_policy_type: 1, flag_id: 4, emblem_id: 3, score: 2810 },
    { name: '蓬莱仙客', level: 4, member_count: 40, join_policy_type: 2, flag_id: 1, emblem_id: 4, score: 2650 },
    { name: '渡鸦议会', level: 3, member_count: 18, join_policy_type: 0, flag_id: 2, emblem_id: 5, score: 1490 },
  ].map(({ score, ...guild }, i) => {
    // The week is read on each call, which is why guilds is a function. The score is set for this
    // week and the one before, so either gives the same number.
    const week = DateUtils.getWeekFromTimeZero()
    const scores = { [week]: score, [week - 1]: score }
    // score was taken out of the spread because the message holds it by week. Ids follow the
    // order, so the player's own guild, the first, has id 1.
    return new gamedef.GuildInfo({ ...guild, guild_id: i + 1, leader_id: 1, notice, week_activity_score: scores })
  })

/**
 * Someone away for 25 minutes is offline since 25 × 60 = 1500 seconds ago; with 0 he is online and
 * the time is simply now. The index must be chosen by the caller so that ids do not clash.
 */
const userOf = ({ name, head, border, level, gender, minutesAway = 0 }: Someone, i: number) => ({
  user_id: i + 1,
  nickname: name,
  level,
  gender: gender ?? 1,
  avatar_data: new gamedef.AvatarData({ head_item_id: head, head_border_item_id: border }),
  is_online: !minutesAway,
  last_offline_time: GameCore.serverTimeStamp - minutesAway * 60,
})

/** By quest, how far it is; a whole one can be claimed. */
const tasks: Record<number, number> = { 24: 1, 150: 1, 156: 5 }
/**
 * Kept apart from tasks, since its reward has been taken and it is reported through another
 * message.
 */
const claimedTask = 152

/**
 * Feeds the quest data with the same kinds of messages that the client defines for updates: one
 * per open task, then one for the task already rewarded.
 */
function fillTasks(): void {
  const { questData } = UserDataMgr
  for (const [id, count] of Object.entries(tasks)) {
    // Keys of an object come back as strings, hence Number(id). A quest without a condition falls
    // back to a Count of 0 and therefore ends up complete.
    const { ConditionId = 0, Count = 0 } = QuestDataMgr.getQuestFirstCondition(Number(id)) ?? {}
    // The target comes from the table, not from here: a count of 5 is incomplete against a Count
    // of 10 and complete against 5.
    const status = count < Count ? QUEST_STATUS_INCOMPLETE : QUEST_STATUS_COMPLETE
    const progress = [new gamedef.QuestCondProgress({ id: ConditionId, count })]
    const quest_datas = new gamedef.QuestData({ quest_id: Number(id), status, progress })
    questData.updateQuestData(new cmsg.CNotifyUpdateQuestData({ quest_datas }))
  }
  questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id: claimedTask, rewarded_count: 1 }))
}

/** Player 1 leads it. */
function fillGuild(): void {
  // Runs again for each page built with shown, and writes to the shared UserDataMgr that the
  // windows read. Quests come first, then the guild itself, its members, applicants, log, shop and
  // the player's items.
  fillTasks()
  const { guildData } = UserDataMgr
  const week = DateUtils.getWeekFromTimeZero()
  // The first member gets role 1, the next two 2 and the rest 3. The amounts fall with the index
  // and still hold for eight people: the last has a weekly merit of 620 - 7 × 80 = 60. A ninth
  // would drop to -20, so a longer list needs smaller steps.
  const members = people.map((one, i) => ({
    ...userOf(one, i),
    role_type: [1, 2, 2][i] ?? 3,
    total_merit: 48_260 - i * 5100,
    week_data_map: { [week]: new gamedef.GuildMemberWeekData({ activity_score: 940 - i * 110, merit: 620 - i * 80 }) },
  }))
  // The player's guild is the first of guilds, with the experience added on top.
  guildData.init(new cmsg.CNotifyGuildData({ info: { ...guilds()[0], exp: 46_200 } }))
  // All members fit in this one message, so it is marked as finished.
  guildData.initMember(new cmsg.CNotifyGuildMemberList({ members, is_finished: true }))
  // The offset of 20 gives applicants the ids 21 to 25, clear of the members' 1 to 8. Ranks are
  // matched by position, so a new applicant needs a number here too.
  const apply_infos = applicants.map((one, i) => ({ ...userOf(one, i + 20), rank: [17, 13, 9, 12, 20][i] }))
  guildData.updateGuildJoinList(new cmsg.CNotifyGuildUpdateJoinApplyList({ apply_infos }))
  const ago = (minutes: number) => GameCore.serverTimeStamp - minutes * 60
  // Oldest first, from 300 minutes ago down to 8. A user_id is a position in people plus one, and
  // the same people go along as user_infos so that the ids can be resolved.
  const deeds = [
    { user_id: 7, log_type: GuildMemberLogMVP, game_mode_id: 10, create_time: ago(300) },
    { user_id: 8, log_type: GuildMemberLogVIPActivate, create_time: ago(180) },
    { user_id: 2, log_type: GuildMemberLogGetBuildCard, build_cards: [1114], create_time: ago(60) },
    { user_id: 4, log_type: GuildMemberLogMVP, game_mode_id: 2, create_time: ago(26) },
    { user_id: 3, log_type: GuildMemberLogGetHero, hero_ids: [62], create_time: ago(8) },
  ]
  guildData.addEventLog(
    new cmsg.CNotifyGuildEventLog({ user_infos: people.map(userOf), guild_member_logs: deeds, guild_logs: [] }),
  )
  // Stock runs 0, 1, 2, 3 and starts over, so items 161 and 151 have none left and the others show
  // 1 to 3. The ids become keys of an object, which JavaScript walks in ascending order, so the
  // order of this array does not survive.
  guildData.updateShopItems(
    Object.fromEntries(
      [161, 159, 150, 152, 151, 155, 160, 154].map((id, i) => [
        id,
        new gamedef.PersonalShop.ShopItem({ left_count: i % 4 }),
      ]),
    ),
  )
  UserDataMgr.itemData.updateItem([
    new gamedef.Item({ item_id: 10_032, count: 2480 }),
    new gamedef.Item({ item_id: 10_034, count: 1 }),
    new gamedef.Item({ item_id: 10_020, count: 1 }),
  ])
}

/**
 * Supplies what lies outside the player's guild: recommendations, details by guild, and
 * invitations. Each call of guilds makes new messages, so these uses share no objects.
 */
function fillOthers(): void {
  const { guildData } = UserDataMgr
  guildData.updateRecommentData(guilds())
  for (const guild of guilds()) guildData.updateGuildInfo(guild)
  // Invitations come from the second to the fourth guild, ids 2 to 4; the slice leaves out the
  // first because the player is in it.
  for (const { guild_id, name, level, member_count } of guilds().slice(1, 4)) {
    guildData.updateGuildInviteUser(
      new cmsg.CNotifyGuildInvite.InviteData({
        guild_id,
        guild_name: name,
        guild_level: level,
        member_count,
        max_member_count: 80,
      }),
    )
  }
}

/**
 * Returns a builder, so nothing is filled or built until the page is asked for. Then the data goes
 * in first, the window is built, and `open` runs a tick later. Pages that need more than a plain
 * show pass their own `open`, which must call show itself.
 */
function shown<W extends BaseWindow>(
  build: () => Node,
  type: Type<W>,
  open: (window: W) => void = each => each.show(),
) {
  return () => {
    fillGuild()
    fillOthers()
    const root = build()
    const window = root.need(type)
    // It begins once it can be seen.
    window.after(0, () => open(window))
    return root
  }
}

/**
 * `tab` picks the page of the window and `list` a tab within the members' page; 0 leaves that one
 * as it opens.
 */
const ownPage = (tab: number, list = 0) =>
  shown(myGuildWin, MyGuildWin, window => {
    // The steps are spaced out in time: the members' view is looked up at 0.3, well after its tab
    // was chosen at 0.1. If it is not there yet, `?.` skips the choice without an error.
    window.show()
    window.after(0.1, () => window.tabGroup.selectTabByIndex(tab))
    if (list) window.after(0.3, () => window.node.getDeep(GuildMemberView)?.tabGroup.selectTabByIndex(list))
  })

/**
 * Hands the window a reply directly, in place of one from a server. Rank is the position in guilds
 * plus one and does not follow the scores.
 */
function ranked(window: GuildRankWin): void {
  window.show()
  const infos = guilds().map((guild, i) => ({ ...guild, max_member_count: 100, rank: i + 1 }))
  const reply = new cmsg.CRespGuildRankList({ infos })
  window.onRankList(reply)
}

export default [
  page('guild', ownPage(0)),
  page('guild_tasks', ownPage(1)),
  page('guild_members', ownPage(2)),
  page('guild_applications', ownPage(2, 1)),
  page('guild_shop', ownPage(3)),
  page('guild_list', shown(guildWin, GuildWin)),
  page(
    'guild_invitations',
    shown(guildWin, GuildWin, window => {
      // Here the tab is chosen right after show, without the delays that ownPage uses.
      window.show()
      window.tabGroup.selectTabByIndex(1)
    }),
  ),
  page('guild_create', shown(guildCreateWin, GuildCreateWin)),
  page('guild_join', shown(guildJoinWin, GuildJoinWin)),
  page('guild_level', shown(guildlevelWin, GuildLevelWin)),
  page(
    'guild_role',
    shown(guildRoleRightWin, GuildRoleRightWin, window => window.show(4)),
  ),
  page('guild_settings', shown(guildSettingWin, GuildSettingWin)),
  page('guild_name', shown(guildModifyNameWin, GuildModifyNameWin)),
  page(
    'guild_notice',
    shown(guildModifyNameWin, GuildModifyNameWin, window => window.show(false)),
  ),
  page('guild_rank', shown(guildRankWin, GuildRankWin, ranked)),
  page('guild_mail', shown(guildWriteMailWin, GuildWriteMailWin)),
  page('guild_shop_preview', shown(guildShopPreviewWin, GuildShopPreviewWin)),
]
