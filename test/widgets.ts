/*
 * Sets up a world in which tests can build single widgets without playing through the game's
 * scenes. Tables are shipped and parsed first, because the new device is made from the first
 * global configuration entry. The prefabs are then loaded, the world started and the player logged
 * in, and only after that is the tips layer added to the root scene.
 */
import '#assets/art/index'
import { JsonUtil } from '#common/tables/JsonUtil'
import { GameCore } from '#core/GameCore'
import { assets, loop, Node, scenes } from '#engine'
import { parseConfData } from '#hotUpdate/InitRes'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, Init } from '#schema/messages'
import { restTapped } from '#ui/controls/buttons/restUntilAnswered'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { type StartOptions, start, type World } from './harness'
import { logIn, newDevice } from './players/player'
import { shipTables } from './tables'

const files = import.meta.glob<() => Node>(
  ['../scripts/{ui,battle}/**/*.layout.ts', '../scripts/features/**/*{Item,ItemView,Content,Tips,View}.layout.ts'],
  { import: 'default' },
)

/**
 * Prefabs are keyed by bare file name, so `a/b/ShopItem.layout.ts` becomes `ShopItem`, and of two
 * files with the same name the later one wins.
 */
async function loadPrefabs(): Promise<void> {
  const made = Object.entries(files).map(async ([file, load]) => [
    file.replace(/^.*\/|\.layout\.ts$/g, ''),
    await load(),
  ])
  const prefabs: Record<string, () => Node> = Object.fromEntries(await Promise.all(made))
  let ready = false
  assets.serve({ folders: { prefabs: async () => prefabs } })
  assets.loadDir('prefabs', () => {
    ready = true
  })
  // Yielding lets pending promises settle, and stepping the loop by hand moves the load on until
  // its callback sets `ready`.
  while (!ready) {
    await new Promise(resolve => setImmediate(resolve))
    loop.step()
  }
}

/** A scene with nothing in it but a layer for tips; the widgets' prefabs, the shipped tables and a player are there. */
export async function startWidgets(player?: Init<cmsg.CNotifyUserData>, options?: StartOptions): Promise<World> {
  shipTables()
  parseConfData()
  await newDevice(JsonUtil.get('global_conf')!.GlobalConf[0])
  await loadPrefabs()
  const world = await start(options)
  GameCore.isNative = options?.touch ?? false
  logIn(player)
  const tips = scenes.root.addChild(new Node('tips'))
  tips.width = 1600
  tips.height = 900
  WebSocketMgr.instance.on('asked', restTapped, tips)
  TipsMgr.clear()
  TipsMgr.init(tips)
  return world
}
