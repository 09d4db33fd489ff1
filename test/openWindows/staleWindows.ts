// A window that stays open while the server tells something must show what the same window shows when it is opened anew.
import { GameCore } from '#core/GameCore'
import { loop, type Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { startClient } from '../liveGame'
import { enter, next } from '../liveServer'

/** A window that can be open while something changes, with what it is opened with. */
export type Opened = [WindowKey, ...unknown[]]

const DAY = 86_400_000
/** Only for members of a guild. */
const halls: WindowKey[] = [WinMgr.MyGuildWin, WinMgr.GuildRank]
/** What others do from day to day is as old here as the opening. */
const ofOthers: WindowKey[] = [WinMgr.RANK, WinMgr.GuildWin, ...halls]
/** What the server's console can make happen, and the next day. */
const news = [
  'grant 100099 7777',
  'grant 100088 3333',
  'grant 10011 5',
  'level 40',
  'vip 8',
  'mails',
  'stars 30',
  'spirit 8 25',
  'quest 210',
  'quest 260',
  'grant 10015 250',
  'grant 10016 1',
  'midnight',
  'drop',
]
/** What happens while the line is broken. */
const missed = ['grant 100099 1234', 'level 45', 'vip 10', 'mails', 'stars 60', 'spirit 3 25', 'quest 211', 'reveal']

async function frames(count: number, milliseconds = 0): Promise<void> {
  for (let i = 0; i < count; i++) {
    loop.step()
    loop.show()
    await new Promise(resolve => setTimeout(resolve, milliseconds))
  }
}

/** The line breaks, and the client finds its way back; its patience is counted in frames. */
async function comeBack(): Promise<void> {
  const client = WebSocketMgr.instance
  const isBack = () => client.IsConnected && !client.IsReconnect
  for (let i = 0; i < 20 && isBack(); i++) await frames(1, 16)
  for (let i = 0; i < 300 && !isBack(); i++) await frames(1, 16)
}

/** The client hears the time with the next sign of life. */
async function hearTime(): Promise<void> {
  const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
  WebSocketMgr.instance.ReqHeartBeat()
  await beat
}

/** All that is written, without what runs by itself: who is away a minute later has been so for a minute. */
export function textsOf(node: Node): string[] {
  if (!node.shown) return []
  const own = node.components.flatMap(component => {
    const { text, plain, enabled } = component as { text?: unknown; plain?: unknown; enabled: boolean }
    const words = plain ?? text
    return enabled && typeof words === 'string' && words && !/\d:\d\d|秒|分|到期|^离线$/.test(words) ? [words] : []
  })
  return [...own, ...node.children.flatMap(textsOf)]
}

async function openAnew([key, ...args]: Opened): Promise<Node> {
  WinMgr.clear()
  await frames(5)
  const window = WinMgr.showWin(key, WinMgr.None, ...(args as never))
  if (!window) throw new Error(`${key} does not open`)
  await frames(40)
  return window.node
}

/** What opened above the window goes. */
async function uncover(node: Node): Promise<void> {
  for (let i = 0; i < 12 && node.alive && WinMgr.lastPopupWindow?.node !== node; i++) {
    WinMgr.lastPopupWindow?.handleClose()
    await frames(8)
  }
}

/** What each of them shows, or lacks, after news that it has heard while it was open. */
export async function staleWindows(windows: readonly Opened[]): Promise<string[]> {
  // Nobody else does anything meanwhile.
  let now = Date.now()
  const server = await startClient({ pace: 0.02, clock: () => now })

  const stale: string[] = []
  for (const [i, entry] of windows.entries()) {
    GameCore.clearWhenLogout()
    const user_id = await enter(String(13912340000 + i))
    GameCore.gotoLobby()
    for (let tries = 0; tries < 300 && !GameCore.currentSceneIsLobby; tries++) await frames(1)
    server.console('level 30')
    if (halls.includes(entry[0])) server.console('guild')
    await frames(30)
    let node = await openAnew(entry)
    for (const command of news) {
      if (command === 'midnight') {
        if (ofOthers.includes(entry[0])) continue
        now += DAY
        await hearTime()
      } else server.console(command)
      if (command === 'drop') {
        for (const each of missed) server.console(each, user_id)
        await comeBack()
      }
      await frames(40)
      await uncover(node)
      await frames(10)
      const held = node.alive ? textsOf(node) : ['gone']
      node = await openAnew(entry)
      const fresh = textsOf(node)
      const old = held.filter(text => !fresh.includes(text))
      const missing = fresh.filter(text => !held.includes(text))
      if (old.length + missing.length > 0) {
        stale.push(`${entry[0]} after "${command}": shows ${old.slice(0, 4)}, lacks ${missing.slice(0, 4)}`)
      }
    }
  }
  return stale
}
