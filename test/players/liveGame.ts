// The whole client without a picture, against the real server in the same process.
import { onTestFinished, vi } from 'vitest'
import '#assets/art/index'
import { GameCore } from '#core/GameCore'
import { app, input, loop, type Node, scenes, view } from '#engine'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { clearWorld, load } from '#test/harness'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { enter, next, startLive } from './liveServer'

const client = WebSocketMgr.instance
/** What handlers threw; the next step throws it again. */
const errors: unknown[] = []

const stepMs = 1000 / 60

/** Timers run with the steps: nobody waits for them, however busy the machine is. */
export async function steps(count: number): Promise<void> {
  for (let i = 0; i < count; i++) {
    loop.step()
    loop.show()
    vi.advanceTimersByTime(stepMs)
    await new Promise(setImmediate)
  }
  if (errors.length > 0) throw errors.splice(0)[0]
}

/** Until the server has answered all that was asked, and what the answers made the client ask. */
export async function answered(): Promise<void> {
  for (let i = 0; i < 2 && client.IsConnected; i++) {
    const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
    client.ReqHeartBeat()
    await beat
    await steps(3)
  }
}

export async function until(is: () => unknown, what = String(is)): Promise<void> {
  const end = Date.now() + 20_000
  while (!is()) {
    if (Date.now() > end) throw new Error(`never: ${what}`)
    await steps(1)
  }
}

/** Every shown node that is like this, the topmost last. */
export function shown(is: (node: Node) => boolean, root: Node = scenes.root): Node[] {
  if (!root.shown) return []
  return [...(is(root) ? [root] : []), ...root.children.flatMap(child => shown(is, child))]
}

export const named = (name: string) => shown(node => node.name === name).at(-1)

export const label = (text: string) =>
  shown(({ components }) => components.some(each => (each as { text?: unknown }).text === text)).at(-1)

/** A finger in the middle of it. */
export async function tap(node: Node | undefined): Promise<void> {
  if (!node) throw new Error(`There is nothing to tap in ${scenes.name} under ${WinMgr.lastPopupName}`)
  const middle = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
  const { x, y } = scenes.camera.toView(middle.x, middle.y)
  input.down(x, y)
  await steps(3)
  input.up(x, y)
  await steps(60)
}

/** What opened above the window goes; without one, everything does. */
export async function uncover(node?: Node): Promise<void> {
  for (let i = 0; i < 40 && WinMgr.lastPopupWindow && WinMgr.lastPopupWindow.node !== node; i++) {
    WinMgr.lastPopupWindow.handleClose()
    await steps(10)
  }
}

/** The server runs, and the client is about to log in. */
export async function startClient(...options: Parameters<typeof startLive>) {
  GameCore.clearWhenLogout()
  const timers = ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] as const
  vi.useFakeTimers({ toFake: [...timers], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const server = await startLive(...options)
  clearWorld()
  await load()
  parseConfData()
  vi.mocked(GameCore.loadScene).mockRestore?.()
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  GameCore.isNative = true
  view.fit(1600, 900)
  return server
}

/** Somebody whom the server does not know yet enters the lobby. */
export async function startLiveGame(phone: string) {
  const server = await startClient({ pace: 0.1, seed: 3 })
  const id = await enter(phone)
  errors.length = 0
  app.on('error', error => errors.push(error), errors)
  GameCore.gotoLobby()
  await until(() => GameCore.currentSceneIsLobby)
  await steps(40)
  await uncover()
  return {
    server,
    player: server.game.player(id)!,
    say: (line: string) => server.console(line, id),
    async open(key: WindowKey, ...args: unknown[]): Promise<Node> {
      WinMgr.clear()
      await steps(6)
      const window = WinMgr.showWin(key, WinMgr.None, ...(args as never))
      if (!window) throw new Error(`${key} does not open`)
      await steps(50)
      return window.node
    },
  }
}
