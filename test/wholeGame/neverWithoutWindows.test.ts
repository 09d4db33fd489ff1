// The adventure and the workshop consist of windows: without any the player sees nothing, and can go nowhere.
// Links close all windows before they lead on, and so does the loss of one's guild. Whatever happens, there must be a way on.
import { expect, test } from 'vitest'
import { LinkToType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf } from '#schema/messages'
import { TestClient } from '#server/testClient'
import { label, named, startLiveGame, steps, tap, until } from '#test/players/liveGame'
import { questLinkto } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'

type Game = Awaited<ReturnType<typeof startLiveGame>>
const client = WebSocketMgr.instance
/**
 * Raised before each login, so that no two players of these tests share an account, a guild's
 * leader and his member included.
 */
let phone = 13_700_013_000

/** From the lobby to the maps of the first land, or to one of the windows before them. */
async function travel(to: string): Promise<void> {
  await tap(named('adventure'))
  await until(() => named('adventureWin'))
  // Each pair is a window and what leads on from it. The second is a function because that node
  // exists only once its window is open, so it is looked up just before the tap.
  for (const [window, next] of [
    ['adventureWin', () => named('go')],
    ['landWin', () => named('landItemContainer')?.children[0]],
    ['landInfo', () => named('enter')],
  ] as const) {
    // Checked before each tap, so the way ends early at a nearer window: for adventureWin it
    // returns in the first pass and taps nothing more.
    if (named(to)) return
    await until(() => named(window))
    await steps(30)
    await tap(next())
  }
  await until(() => named(to))
  await steps(60)
}

/** The player closes what lies above, as long as he can. */
async function closeAll(): Promise<void> {
  // Lobby and battle can do without windows, so closing ends there. It also ends after five
  // windows, or when the top one offers no button to close it. A confirmWin is answered with ok
  // instead.
  for (let i = 0; i < 5 && WinMgr.lastPopupName && !GameCore.currentSceneIsLobby && !GameCore.isInGame; i++) {
    const close = named('confirmWin') ? named('ok') : named('close')
    if (!close) return
    await tap(close)
    await steps(60)
  }
}

/**
 * An empty name of the last popup turns into "nothing in" and the scene, which the matcher below
 * refuses. In the lobby or in a battle the scene's own name is enough.
 */
const whatIsLeft = () =>
  GameCore.currentSceneIsLobby || GameCore.isInGame ? scenes.name : WinMgr.lastPopupName || `nothing in ${scenes.name}`
const something = expect.not.stringContaining('nothing')

const ways: [string, (game: Game) => Promise<void>][] = [
  ['the link of a task', async () => questLinkto([LinkToType.ladder])],
  [
    'a new card',
    async ({ say }) => {
      say('reveal')
      await until(() => WinMgr.lastPopupName !== 'adventure/prefabs/landMapWin')
      // Whatever comes up on the way to the wanted label is cleared, in at most twelve rounds:
      // newGet goes on by its own next button, and any other window is closed through its handler.
      for (let i = 0; i < 12 && !label('前往构筑'); i++) {
        if (named('newGet')) await tap(named('next'))
        else WinMgr.lastPopupWindow?.handleClose()
        await steps(60)
      }
      await tap(label('前往构筑'))
    },
  ],
  [
    'an invitation',
    async ({ say }) => {
      say('teaminvite')
      await until(() => label('接受'))
      await tap(label('接受'))
    },
  ],
]
test.each(ways)('%s leads on from the maps, and back', async (_, follow) => {
  const game = await startLiveGame(String(++phone))
  await travel('landMapWin')
  await follow(game)
  await steps(100)
  await closeAll()
  expect(whatIsLeft()).toEqual(something)
})

async function enterWorkshop(): Promise<void> {
  GameCore.gotoWorkShop()
  await until(() => scenes.name === 'workshopscene' && WinMgr.lastPopupName)
}

test('every link leads on from the workshop, and back', async () => {
  const { say } = await startLiveGame(String(++phone))
  say('level 40')
  for (const link of Object.values(LinkToType)) {
    // The values of a numeric enum hold its names as well as its numbers; only the numbers are
    // links. The lookup LinkToType[link] below then names the link that failed.
    if (typeof link === 'string') continue
    // The link before may have led to another scene, so each one starts from a workshop that is
    // entered anew.
    await enterWorkshop()
    questLinkto([link])
    await steps(60)
    await closeAll()
    expect(whatIsLeft(), LinkToType[link]).toEqual(something)
  }
})

/** A member of a guild, and how its leader dismisses him. */
async function startMember() {
  const game = await startLiveGame(String(++phone))
  const leader = await TestClient.login(game.server.port, String(++phone))
  // With the open policy the application below is enough to join: the leader does nothing more to
  // accept it.
  const { GuildJoinPolicyOpen } = gameconf.GuildJoinPolicyType
  const face = { name: '四海', emblem_id: 1, flag_id: 1, join_policy_type: GuildJoinPolicyOpen }
  const { info } = await leader.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, face)
  client.ReqGuildJoinApply(info!.guild_id)
  await until(() => UserDataMgr.guildData.guildInfo)
  await steps(60)
  // Windows that came up while joining go away here, so that they cannot pass later for a way on.
  WinMgr.clear()
  await steps(30)
  // Handed back instead of run, so that the caller can first go to the place where the dismissal
  // shall reach the player. It is done only when the client too has lost its guildInfo and has had
  // 120 steps to react.
  return async () => {
    await leader.ask(cmsg.CReqGuildRemoveMember, cmsg.CRespGuildRemoveMember, { user_id: game.player.id })
    await until(() => !UserDataMgr.guildData.guildInfo)
    await steps(120)
  }
}

const places: [string, () => Promise<void>][] = [
  ['the hub of the adventure', () => travel('adventureWin')],
  ['the maps', () => travel('landMapWin')],
  ['the workshop', enterWorkshop],
]
test.each(places)('whoever is dismissed from his guild in %s can go on', async (_, go) => {
  // Joining comes before going, because travel sets out from the lobby.
  const dismiss = await startMember()
  await go()
  await dismiss()
  expect(whatIsLeft()).toEqual(something)
})
