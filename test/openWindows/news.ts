// What can happen to a player while a window of his is open.
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { ids as guildIds, guildOf } from '#server/features/guild/guilds'
import { ask, follow, freePeople, leave } from '#server/features/guild/joining'
import { earn, tellBase } from '#server/features/guild/members'
import { appoint } from '#server/features/guild/roles'
import type { RunningServer } from '#server/index'
import { lose } from '#server/inventory/lose'
import type { Player } from '#server/Player'
import { steps, until } from '#test/players/liveGame'
import { next } from '#test/players/liveServer'
import { WinMgr } from '#ui/windows/WinMgr'

export interface Game {
  server: RunningServer
  player: Player
  /** Sets the server's clock. */
  turnClock(to: (now: Date) => Date | number): void
}

const thor = 13
const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_REQUEST } = gamedef.FriendGroupType
const { SBPTCurrency } = gameconf.ShopBuyPriceType
const { CURTGold } = gameconf.CurrencyType
const { ITGuildExp } = gameconf.ItemType
const { GuildRoleViceLeader } = gameconf.GuildRoleType
const { LEAVE_GUILD_REASON_SELF_REQ } = gamedef.LeaveGuildReason
const { PERMISSION_STATUS_DESIGN } = gamedef.WorkshopPermissionStatus
const { STATUS_SUBMITTED, STATUS_AUDIT_SUCCESS } = gamedef.UserWorkshopHeroDesignInfo.Status
const client = WebSocketMgr.instance

const ids = (owned: object) => Object.keys(owned).map(Number)
/** The last one: whom windows choose by themselves stays. */
const friendOf = ({ state: { friends } }: Player, group: gamedef.FriendGroupType) =>
  ids(friends).findLast(id => friends[id] === group) ?? 0

/** Lines of the server's console. */
const told =
  (...lines: string[]) =>
  ({ server, player }: Game) => {
    for (const line of lines) server.console(line, player.id)
  }

/** The client hears the time with the next sign of life, and looks after what ends by itself once a second. */
async function travel({ turnClock }: Game, to: (now: Date) => Date | number): Promise<void> {
  turnClock(to)
  const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
  client.ReqHeartBeat()
  await beat
  await steps(72)
}

/** At once, before the server answers anything. */
export const tellMuch = told(
  'grant 100099 1234',
  'level 45',
  'vip 10',
  'mails',
  'stars 60',
  'spirit 3 25',
  'quest 211',
  'reveal',
)

/** The connection breaks, and the client finds its way back; its patience is counted in frames. */
async function loseLine(game: Game): Promise<void> {
  told('drop')(game)
  tellMuch(game)
  const isBack = () => client.IsConnected && !client.IsReconnect
  await until(() => !isBack())
  await until(isBack)
}

export type News = Record<string, (game: Game) => unknown>

/** What he gains, loses and does. */
export const own: News = {
  gold: told('grant 100099 7777'),
  diamonds: told('grant 100088 3333'),
  trumpets: told('grant 10011 5'),
  'a level': told('level 40'),
  'a new god, cards and skins': told('reveal'),
  VIP: told('vip 8'),
  letters: told('mails'),
  'a rank': told('stars 30'),
  'a spirit': told('spirit 8 25'),
  'a task is done': told('quest 210'),
  'another task is done': told('quest 260'),
  'levels of the pass': told('grant 10015 250'),
  'the advanced pass': told('grant 10016 1'),
  'a purchase': () => client.ReqBuy(41, 1, 2400, SBPTCurrency, CURTGold),
  'a new deck': ({ player }) =>
    client.CreateDeck({ name: '新的', hero_id: 3, cards: ids(player.state.buildCards).slice(4, 12) }),
  'another common deck': ({ player }) =>
    client.UpdateDeck({ ...UserDataMgr.deckData.commonDeck!, cards: ids(player.state.buildCards).slice(6, 14) }),
  'cards are gone': ({ player }) => lose(player, { buildCards: ids(player.state.buildCards).slice(0, 8) }),
  'gods are gone': ({ player }) => lose(player, { heroes: [...ids(player.state.heroes).slice(1, 3), thor] }),
  'Thor, one of his skins and his head': told('grant 300013', 'grant 413001', 'grant 900013'),
  'skins and titles are gone': ({ player }) =>
    lose(player, { skins: ids(player.state.skins).slice(0, 3), titles: ids(player.state.titles) }),
  'VIP ends'({ player }) {
    player.state.vip.expire_time = player.server.now
    player.server.visit(player)
  },
  'a new friend': ({ player }) => client.ReqFriendApplyOpt(true, friendOf(player, FRIEND_GROUP_TYPE_REQUEST)),
  'a friend is gone': ({ player }) =>
    client.ReqSocialListRemove(friendOf(player, FRIEND_GROUP_TYPE_MY_FRIEND), FRIEND_GROUP_TYPE_MY_FRIEND),
}

/** Some windows are there on large screens only. */
export function useDesktop(): void {
  GameCore.isNative = false
}

/** Nothing that opens a window by itself. */
export const ofFriends: News = {
  'a new friend': own['a new friend']!,
  'a friend is gone': own['a friend is gone']!,
  'a friend writes': told('whisper'),
}

/** The same ones stay proposed, however long the test takes. */
export async function meetStrangers(): Promise<void> {
  const met = next(ProtoBufId.CMSG_CRESPFRIENDRECOMMENDLIST)
  client.ReqFriendRecommendList()
  await met
  SocialDataMgr.instance.nextRecommonTime = Number.POSITIVE_INFINITY
}

/** Strangers are proposed anew after it. */
export const ofLine: News = { 'much while the line was lost': loseLine }

/** Others have done much by then, which only a new window asks for. */
export const ofTime: News = {
  'a new day': game => travel(game, now => now.setDate(now.getDate() + 1)),
  'a new season': game => travel(game, now => new Date(now.getFullYear() + 1, 0, 1, 12)),
}

/** It lends gods for a while. */
export const ofToken: News = {
  "the gods' token": told('grant 10061'),
  "the end of the gods' token": ({ player }) => lose(player, { items: [10061] }),
}

const { letters: _, ...others } = own
/** A new window opens the latest letter. */
export const withoutLetters: News = others

export function readLetters({ player }: Game): void {
  for (const mail of Object.values(player.state.mails)) {
    mail.is_read = true
    player.tell(cmsg.CNotifyMailUpdateState, mail)
  }
}

/** Between two matches. */
export const ofMatches: News = {
  'a refused match': told('refuse'),
  'a run of the arena': told('arena 3 1'),
  'the end of the run': told('arena 5 3'),
}

export const joinGuild = told('guild')

/** For members of a guild. */
export const ofGuild: News = {
  'somebody joins': ({ server: { game }, player }) => follow(game, guildOf(player)!, freePeople(game)[0]!.user_id),
  'somebody leaves'({ server: { game }, player }) {
    const guild = guildOf(player)!
    leave(game, guild, guildIds(guild).findLast(id => id !== player.id)!, LEAVE_GUILD_REASON_SELF_REQ)
  },
  'the guild grows': ({ server: { game }, player }) => earn(game, guildOf(player)!, player.id, ITGuildExp, 5000),
  'the player becomes an officer': ({ server: { game }, player }) =>
    appoint(game, guildOf(player)!, player.id, GuildRoleViceLeader),
  'somebody applies': ({ server: { game }, player }) => ask(game, guildOf(player)!, freePeople(game)[0]!.user_id),
  'another face'({ server: { game }, player }) {
    const guild = guildOf(player)!
    Object.assign(guild.info, { name: '新名', emblem_id: 3, flag_id: 2 })
    tellBase(game, guild)
  },
  'the guild may end': told('disband 30'),
}

/** The workshop brings its tables and the player's designs. */
export async function visitWorkshop(): Promise<void> {
  GameCore.gotoWorkShop()
  await until(() => scenes.name === 'workshopscene' && WinMgr.lastPopupName)
  client.ReqWorkShopHeroList()
  await until(() => WorkShopDataMgr.instance.heroVoteList.length)
  GameCore.gotoLobby()
  await until(() => GameCore.currentSceneIsLobby)
}

/** The oldest that can be voted on. */
export const firstDesign = () => WorkShopDataMgr.instance.heroVoteList.toSorted((a, b) => a.design_id - b.design_id)[0]!

function tellWorkshop(player: Player, news: Partial<gamedef.UserWorkshopBaseInfo>): void {
  const workshop_info = Object.assign(player.state.workshop, news)
  player.tell(cmsg.CNotifyWorkshopUpdateBaseInfo, { workshop_info })
}

function judge({ player }: Game, status: gamedef.UserWorkshopHeroDesignInfo.Status): void {
  const hero_id = WorkShopDataMgr.instance.activityHeroIds[0]!
  player.state.designs = [new gamedef.UserWorkshopHeroDesignInfo({ hero_base_data: { hero_id }, status })]
  player.tell(cmsg.CNotifyWorkshopUpdateHeroDesignStatus, { hero_id, status })
}

/** For whoever designs gods, and votes. */
export const ofWorkshop: News = {
  'points to give': ({ player }) => tellWorkshop(player, { score: 55 }),
  'he becomes a designer': ({ player }) =>
    tellWorkshop(player, { permission_status: PERMISSION_STATUS_DESIGN, design_score: 900 }),
  'a vote': () => client.ReqHeroVote(firstDesign().design_id, 5, WorkShopDataMgr.instance.baseInfo!.activity_id),
  'a design is submitted': game => judge(game, STATUS_SUBMITTED),
  'a design is approved': game => judge(game, STATUS_AUDIT_SUCCESS),
}
