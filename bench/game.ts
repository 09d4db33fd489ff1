// The built game with a way to find its buttons, and a long list to scroll.
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import * as engine from '#engine'
import { FrameLimiter } from '#engine/render/frameLimiter'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { deal, fullTable } from '../gallery/fullTable'
import '../main'
import { measure } from './scene'

const unitsPerFrame = 24
/** What an answer of the server brings may come a little later. */
const restMs = 500

/** Every frame counts, also on slow graphics. */
async function frameCost(frames: number, act: (frame: number) => void): Promise<number> {
  const { ready } = FrameLimiter.prototype
  FrameLimiter.prototype.ready = () => true
  const cost = await measure(frames, frame => {
    act(frame)
    engine.loop.tick(1 / 60)
  })
  FrameLimiter.prototype.ready = ready
  return cost
}

/** Milliseconds of a frame while a list of that many heroes scrolls by. */
async function scrollHeroes(count: number, frames: number): Promise<number> {
  const scroll = engine.scrollView('heroes', { w: 1500, h: 800 })
  const list = scroll.node.add(ListViewCtrl, { scrollView: scroll, itemWidth: 200, itemHeight: 270 })
  engine.scenes.root.addChild(scroll.node)
  const heroes = HeroDataMgr.heroCards
  for (let i = 0; i < count; i++) {
    const tile = ViewUtil.createHeroItem()!
    tile.need(HeroItemComp).heroId = heroes[i % heroes.length]!.Id
    list.addItem(tile, HeroItemComp)
  }
  list.resizeContent()
  const cost = await frameCost(frames, frame => {
    scroll.offset = { x: 0, y: frame * unitsPerFrame }
  })
  scroll.node.destroy()
  return cost
}

/** Milliseconds of a frame while cards fly to all eight seats of a table. */
async function fillTable(frames: number): Promise<number> {
  const table = fullTable()
  engine.scenes.root.addChild(table)
  deal(table)
  const cost = await frameCost(frames, () => {})
  table.destroy()
  return cost
}

/** Seconds from a tap until the player sees its window, and until none of its pictures is missing. */
async function openWindow(key: WindowKey, ...args: unknown[]): Promise<{ seen: number; whole: number }> {
  await new Promise(done => engine.assets.load(key, done))
  const { dataset } = document.querySelector('canvas')!
  const begun = performance.now()
  const { node } = WinMgr.showWin(key, WinMgr.Hide, ...(args as never[]))!
  let [seen, whole] = [0, 0]
  const { frameDrawn } = FrameLimiter.prototype
  FrameLimiter.prototype.frameDrawn = function (now) {
    frameDrawn.call(this, now)
    if (engine.scenes.isSeen(node)) seen ||= performance.now()
  }
  for (let now = begun; !whole || now < whole + restMs; ) {
    await new Promise(requestAnimationFrame)
    now = performance.now()
    if (!engine.scenes.isSeen(node) || dataset.painted !== 'true') whole = 0
    else whole ||= now
  }
  FrameLimiter.prototype.frameDrawn = frameDrawn
  return { seen: ((seen || whole) - begun) / 1000, whole: (whole - begun) / 1000 }
}

Object.assign(window, { engine, openWindow, scrollHeroes, fillTable, toLobby: () => GameCore.gotoLobby() })
