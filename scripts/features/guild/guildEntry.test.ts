/*
 * Plays through the ways into a guild: choosing from the list, searching, applying, founding and
 * being invited. The tests start a lobby against a fake server, push its messages by hand, let
 * time pass with `world.advance`, and then read the texts on screen or the requests sent. Since
 * nothing is answered by itself, the order of the `tell` and `answer` calls is the order in which
 * the client hears of things.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { applyToGuild } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'

const { GuildJoinPolicyOpen, GuildJoinPolicyClose } = gameconf.GuildJoinPolicyType
/**
 * Item id that the purchase test hands over as bought, upon which the founding goes on.
 */
const cost = 10_020

async function open() {
  clock('2026-01-05 12:00:00')
  // `guildData` is shared by the tests of this module, so what an earlier one left there has to go
  // before the lobby starts.
  UserDataMgr.guildData.forgetPlayer()
  const { world, server } = await startLobby({ user: { level: 20, guide_step: 9999, currency: { 1: 5000 } } })
  WinMgr.clear()
  const show = () => {
    WinMgr.showWin(WinMgr.GuildWin)
    world.advance(0.5)
  }
  show()
  // Filters what was sent since the lobby started, so its lengths are totals and not counts since
  // the last look.
  const asked = (name: string) => server.sent.filter(each => each.name === name)
  const answer = async (guild_info: Init<gamedef.GuildInfo>) => {
    server.tell(ProtoBufId.CMSG_CRESPGUILDQUERYINFO, { guild_info })
    world.advance(0.1)
  }
  return { world, server, show, asked, answer }
}

/**
 * `more` is spread last, so a test can override the defaults, such as the level 2.
 */
const guild = (guild_id: number, name: string, more: Init<gamedef.GuildInfo> = {}) => ({
  guild_id,
  name,
  level: 2,
  flag_id: 1,
  emblem_id: 1,
  ...more,
})

test('the list is asked for again after a minute; a closed guild cannot be joined', async () => {
  const { world, server, show, asked, answer } = await open()
  const closed = guild(2, '闭关', { join_policy_type: GuildJoinPolicyClose })
  // A request still under way must not read like an empty list.
  expect(world.texts('guildWin')).not.toContain('暂无内容')
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMEND, { infos: [guild(1, '开门'), closed] })
  world.advance(0.5)
  // The arrival of the list alone, without a tap, has the details of its first guild asked for.
  expect(asked('CReqGuildQueryInfo')).toMatchObject([{ message: { guild_id: 1 } }])
  expect(world.find('guildInfoComp/btnJoin')).toBeTruthy()
  world.tap('ctrl/guildItem')
  expect(world.texts('guildInfoComp')).toContain('闭关')
  expect(world.find('guildInfoComp/btnJoin')).toBeNull()
  await answer(closed)
  // The second figure is the total of list requests. Reopening 60 seconds after noon still makes
  // do with the first one, and 61 seconds bring the second.
  for (const [seconds, requests] of [
    [60, 1],
    [61, 2],
  ] as const) {
    WinMgr.clear()
    // Set back in both rounds, so the second one stands 61 seconds after noon and not 121.
    clock('2026-01-05 12:00:00')
    GameCore.serverTimeStamp += seconds
    show()
    expect(asked('CReqGuildRecommend')).toHaveLength(requests)
  }
})

test('a guild that was asked to let the player in says so, others do not', async () => {
  const { world, server } = await open()
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMEND, { infos: [guild(1, '开门'), guild(2, '四海')] })
  world.advance(0.5)
  world.tap('guildInfoComp/btnJoin')
  // An answer without `error_code` counts as accepted. It names no guild, so the client itself has
  // to know which one it had asked.
  server.tell(ProtoBufId.CMSG_CRESPGUILDJOINAPPLY, {})
  world.advance(0.1)
  expect(world.texts('guildInfoComp/btnJoin')).toContain('已申请')
  world.tap('ctrl/guildItem')
  expect(world.texts('guildInfoComp/btnJoin')).toContain('申请加入')
})

test('who is refused reads so, and may ask again', async () => {
  const { world, server, answer } = await open()
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMEND, { infos: [guild(1, '开门')] })
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDDATA, { applied_guild_ids: [1] })
  await answer(guild(1, '开门'))
  expect(world.texts('guildInfoComp/btnJoin')).toContain('已申请')
  // The refusal carries the guild's name and not its id. It has to clear the mark from
  // `applied_guild_ids` and lead to a new query for guild 1.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDDATA, { refused_by: '开门' })
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqGuildQueryInfo', message: { guild_id: 1 } })
  await answer(guild(1, '开门', { member_count: 2 }))
  // The count of 2 comes with the second answer, and a guild of level 2 has room for 25, hence
  // 2/25.
  expect(world.texts()).toEqual(expect.arrayContaining(['公会“开门”没有通过您的申请', '申请加入', '2/25']))
})

test('the answer to an application belongs to the guild that was asked, whatever is chosen meanwhile', async () => {
  const { world, server } = await open()
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMEND, { infos: [guild(1, '开门'), guild(2, '四海')] })
  world.advance(0.5)
  world.tap('guildInfoComp/btnJoin')
  // Asked twice, a guild answers once.
  applyToGuild(1)
  applyToGuild(3)
  world.tap('ctrl/guildItem')
  // Answers are matched to requests in the order of sending: the error belongs to guild 1, the
  // success to guild 3. Had the second call for guild 1 been sent as well, the success would have
  // been booked on guild 1.
  server.tell(ProtoBufId.CMSG_CRESPGUILDJOINAPPLY, { error_code: 60002 })
  server.tell(ProtoBufId.CMSG_CRESPGUILDJOINAPPLY, {})
  expect([...UserDataMgr.guildData.applied]).toEqual([3])
  expect(world.texts('guildInfoComp/btnJoin')).toContain('申请加入')
})

test('what is found stands alone in the list; what is looked at afterwards does not', async () => {
  const { world, server, answer } = await open()
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMEND, { infos: [guild(1, '开门'), guild(2, '四海')] })
  world.advance(0.5)
  // Keeps the guild names and drops the other texts of the rows. Where the result is sorted, the
  // order of the list is left open.
  const names = () => world.texts('guildWin/ctrl').filter(text => /^(开门|四海|月海)$/.test(text))
  world.type('guildWin/editBox', '没有')
  world.tap('guildWin/searchBtn')
  // What the first guild of the list is like was asked before.
  await answer(guild(1, '开门', { level: 3 }))
  // The late answer about guild 1 must not pass for the search result: both guilds stay, and the
  // row merely takes over level 3.
  expect(names().sort()).toEqual(['四海', '开门'])
  expect(world.texts('guildWin/ctrl')).toContain('3级')
  // This error is the answer to the search, and finding nothing leaves the list as it was.
  server.tell(ProtoBufId.CMSG_CRESPGUILDQUERYINFO, { error_code: 60002 })
  world.tap('ctrl/guildItem')
  await answer(guild(2, '四海'))
  expect(names().sort()).toEqual(['四海', '开门'])
  world.type('guildWin/editBox', ' 月海 ')
  world.tap('guildWin/searchBtn')
  await answer(guild(3, '月海'))
  // A second answer about the found guild must not bring the others back.
  await answer(guild(3, '月海'))
  expect(names()).toEqual(['月海'])
  // Whoever looks at his invitations meanwhile has given up the search.
  world.tap('guildWin/searchBtn')
  world.tap('guildWin/tab_2')
  // The result of the abandoned search still arrives, but on returning to the first tab the full
  // list has to be there.
  await answer(guild(3, '月海'))
  world.tap('guildWin/tab_1')
  await answer(guild(1, '开门'))
  expect(names().sort()).toEqual(['四海', '开门'])
})

test('whoever has no founding order buys one first, and founds once', async () => {
  const { world, server, asked } = await open()
  world.tap('guildWin/btnGuildCreate')
  world.advance(0.5)
  // `tap` throws on a button that is switched off, which proves here that founding needs a name.
  expect(() => world.tap('guildCreateWin/createBtn')).toThrow('is off')
  world.type('guildCreateWin/nameBox', '月海')
  world.tap('guildCreateWin/createBtn')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  world.advance(0.5)
  // Off while the purchase is under way, so a second tap cannot buy another order.
  expect(() => world.tap('guildCreateWin/createBtn')).toThrow('is off')
  expect(asked('CReqBuyShopItem')[0]).toMatchObject({ message: { shop_id: 6, count: 1, buy_param: 2 } })
  // Founding waits for the goods. The request goes out when the items arrive with the same
  // `buy_param` 2 as the purchase.
  expect(asked('CReqGuildCreate')).toEqual([])
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { buy_param: 2, get_items: [{ Id: cost, Count: 1 }] })
  expect(asked('CReqGuildCreate')).toMatchObject([
    { message: { name: '月海', join_policy_type: gameconf.GuildJoinPolicyType.GuildJoinPolicyValidate } },
  ])
  server.tell(ProtoBufId.CMSG_CRESPGUILDCREATE, { info: guild(4, '月海'), members: [{ user_id: 7, role_type: 1 }] })
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.MyGuildWin)
})

test('a guild that was founded while the line broke opens', async () => {
  const { world, server } = await open()
  world.tap('guildWin/btnGuildCreate')
  world.advance(0.5)
  // The guild comes with the general guild data instead of an answer to the founding, and that has
  // to close the founding window as well.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDDATA, { info: guild(4, '月海') })
  world.advance(0.5)
  expect([WinMgr.lastPopupName, world.find('guildCreateWin')]).toEqual([WinMgr.MyGuildWin, null])
})

test('whoever is taken in is welcomed in the lobby, and goes on into the hall', async () => {
  const { world, server } = await open()
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDJOIN, { info: guild(1, '开门', { join_policy_type: GuildJoinPolicyOpen }) })
  world.advance(1)
  expect([WinMgr.lastPopupName, world.texts('guildJoinWin').includes('开门')]).toEqual([WinMgr.GuildJoinWin, true])
  world.advance(1)
  world.tap('guildJoinWin/scrim')
  world.advance(0.5)
  // `isJoin` must be down again after the welcome, and closing it leads on to the guild's own
  // window.
  expect([UserDataMgr.guildData.isJoin, WinMgr.lastPopupName]).toEqual([false, WinMgr.MyGuildWin])
})

test('invitations come into the open list, and leave it once they are answered', async () => {
  const { world, server, asked } = await open()
  world.tap('guildWin/tab_2')
  for (const [id, name] of [
    [5, '月海'],
    [6, '四海'],
  ] as const) {
    // Invitations travel as chat messages with the guild in `param`. The tab is already open, so
    // the rows have to appear without reopening it.
    const msg_type = gameconf.ChatMsgType.ChatMsgGuildInvite
    server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, { chat_message: { msg_type, param: { guild: { id, name } } } })
  }
  world.advance(0.5)
  const names = () => world.texts('guildWin/ctrl').filter(text => text.endsWith('海'))
  expect(names()).toEqual(['月海', '四海'])
  world.tap('guildItem/join')
  // Which of the two rows the tap hits is left open, so the guild is read from the request and the
  // other one is expected to remain.
  const { guild_id } = asked('CReqGuildJoinApply')[0]!.message as cmsg.CReqGuildJoinApply
  server.tell(ProtoBufId.CMSG_CRESPGUILDJOINAPPLY)
  world.advance(0.5)
  expect(names()).toEqual([guild_id === 5 ? '四海' : '月海'])
  world.tap('guildItem/reject')
  world.advance(0.5)
  expect(names()).toEqual([])
})
