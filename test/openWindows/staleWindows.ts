// A window that stays open while something changes must show what the same window shows when it is opened anew.
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { lose } from '#server/lose'
import type { Player } from '#server/Player'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { startClient, steps, uncover } from '../liveGame'
import { enter, next } from '../liveServer'

/** A window that can be open while something changes, with what it is opened with. */
export type Opened = [key: WindowKey, ...args: unknown[]] | [key: WindowKey, args: () => unknown[]]

interface Game {
  player: Player
  say(line: string): void
  /** Sets the clock of everybody. */
  travel(to: (now: Date) => Date | number): Promise<void>
}

const DAY = 86_400_000
const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_REQUEST } = gamedef.FriendGroupType
const client = WebSocketMgr.instance
/** Only for members of a guild. */
const halls: WindowKey[] = [WinMgr.MyGuildWin, WinMgr.GuildRank]
/** What others do from day to day is as old here as the opening. */
const ofOthers: WindowKey[] = [WinMgr.RANK, WinMgr.GuildWin, ...halls]

const ids = (owned: object) => Object.keys(owned).map(Number)
const friendOf = ({ state: { friends } }: Player, group: gamedef.FriendGroupType) =>
  ids(friends).find(id => friends[id] === group) ?? 0
const console = (line: string): [string, (game: Game) => void] => [line, ({ say }) => say(line)]

const news: [what: string, happen: (game: Game) => unknown][] = [
  console('grant 100099 7777'),
  console('grant 100088 3333'),
  console('grant 10011 5'),
  console('level 40'),
  console('reveal'),
  console('vip 8'),
  console('mails'),
  console('stars 30'),
  console('spirit 8 25'),
  console('quest 210'),
  console('quest 260'),
  console('grant 10015 250'),
  console('grant 10016 1'),
  [
    'a deck was made',
    ({ player }) => client.CreateDeck({ name: '新的', hero_id: 3, cards: ids(player.state.buildCards).slice(4, 12) }),
  ],
  [
    'a deck was changed',
    ({ player }) => {
      const deck = UserDataMgr.deckData.commonDeck!
      client.UpdateDeck({ ...deck, cards: ids(player.state.buildCards).slice(6, 14) })
    },
  ],
  ['cards were lost', ({ player }) => lose(player, { buildCards: ids(player.state.buildCards).slice(0, 8) })],
  ['gods were lost', ({ player }) => lose(player, { heroes: ids(player.state.heroes).slice(1, 3) })],
  [
    'skins and titles were lost',
    ({ player: { state }, player }) => lose(player, { skins: ids(state.skins).slice(0, 3), titles: ids(state.titles) }),
  ],
  [
    'VIP ended',
    ({ player }) => {
      player.state.vip.expire_time = player.server.now
      player.server.visit(player)
    },
  ],
  ['a friend came', ({ player }) => client.ReqFriendApplyOpt(true, friendOf(player, FRIEND_GROUP_TYPE_REQUEST))],
  [
    'a friend left',
    ({ player }) =>
      client.ReqSocialListRemove(friendOf(player, FRIEND_GROUP_TYPE_MY_FRIEND), FRIEND_GROUP_TYPE_MY_FRIEND),
  ],
  ['midnight', ({ travel }) => travel(now => +now + DAY)],
  ['New Year', ({ travel }) => travel(now => new Date(now.getFullYear() + 1, 0, 1, 12))],
  console('drop'),
]
/** What happens while the line is broken. */
const missed = ['grant 100099 1234', 'level 45', 'vip 10', 'mails', 'stars 60', 'spirit 3 25', 'quest 211', 'reveal']

/** The line breaks, and the client finds its way back; its patience is counted in frames. */
async function comeBack(): Promise<void> {
  const isBack = () => client.IsConnected && !client.IsReconnect
  for (let i = 0; i < 20 && isBack(); i++) await steps(1, 16)
  for (let i = 0; i < 300 && !isBack(); i++) await steps(1, 16)
}

/** The client hears the time with the next sign of life. */
async function hearTime(): Promise<void> {
  const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
  client.ReqHeartBeat()
  await beat
}

/** It runs by itself, or goes with the first look. */
const passing = /\d:\d\d|秒|分|到期|剩余|^离线$/
const marks = /icon_new|icon_warning|^fx\//

/** All that can be seen: texts, pictures, what is grey or off. */
export function looksOf(node: Node): string[] {
  if (!node.shown) return []
  const own = node.components.flatMap(component => {
    const { text, plain, picture, grey, interactable, enabled } = component as unknown as Record<string, unknown>
    if (!enabled) return []
    const words = plain ?? text
    return [
      ...(typeof words === 'string' && words && !passing.test(words) ? [`"${words}"`] : []),
      ...(typeof picture === 'string' && picture && !marks.test(picture) ? [`${picture}${grey ? ' (grey)' : ''}`] : []),
      ...(interactable === false ? [`${node.name} is off`] : []),
    ]
  })
  return [...own, ...node.children.flatMap(looksOf)]
}

/** What these have beyond those, each as often. */
function without(these: readonly string[], those: readonly string[]): string[] {
  const left = [...those]
  return these.filter(each => {
    const at = left.indexOf(each)
    if (at >= 0) left.splice(at, 1)
    return at < 0
  })
}

async function openAnew([key, ...args]: Opened): Promise<Node> {
  WinMgr.clear()
  await steps(5)
  const window = WinMgr.showWin(key, WinMgr.None, ...((typeof args[0] === 'function' ? args[0]() : args) as never))
  if (!window) throw new Error(`${key} does not open`)
  await steps(40)
  return window.node
}

/** What each of them shows, or lacks, after news that it has heard while it was open. */
export async function staleWindows(windows: readonly Opened[]): Promise<string[]> {
  // Nobody else does anything meanwhile.
  let now = +new Date('2026-06-15 12:00')
  const server = await startClient({ pace: 0.02, clock: () => now })
  const stale: string[] = []
  for (const [i, entry] of windows.entries()) {
    const [key] = entry
    now = +new Date('2026-06-15 12:00')
    GameCore.clearWhenLogout()
    const user_id = await enter(String(13912340000 + i + Number(process.env.FIRST ?? 0)))
    GameCore.gotoLobby()
    for (let tries = 0; tries < 300 && !GameCore.currentSceneIsLobby; tries++) await steps(1)
    const game: Game = {
      player: server.game.player(user_id)!,
      say: line => void server.console(line, user_id),
      async travel(to) {
        now = +to(new Date(now))
        await hearTime()
      },
    }
    game.say('level 30')
    if (halls.includes(key)) game.say('guild')
    await steps(30)
    let node = await openAnew(entry)
    for (const [what, happen] of news) {
      if ((what === 'midnight' || what === 'New Year') && ofOthers.includes(key)) continue
      await happen(game)
      if (what === 'drop') {
        for (const each of missed) game.say(each)
        await comeBack()
      }
      await steps(40)
      await uncover(node)
      await steps(10)
      const held = node.alive ? looksOf(node) : ['gone']
      node = await openAnew(entry)
      const fresh = looksOf(node)
      const [old, missing] = [without(held, fresh), without(fresh, held)]
      if (old.length + missing.length > 0) {
        stale.push(`${key} after "${what}": shows ${old.slice(0, 5)}, lacks ${missing.slice(0, 5)}`)
      }
    }
  }
  return stale
}
