// The built game with a way to find its buttons, and a long list to scroll.
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import * as engine from '#engine'
import { FrameLimiter } from '#engine/render/frameLimiter'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { deal, fullTable } from '../gallery/fullTable'
import '../main'
import { measure } from './scene'

const unitsPerFrame = 24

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

Object.assign(window, { engine, scrollHeroes, fillTable, toLobby: () => GameCore.gotoLobby() })
