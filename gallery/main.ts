// Development only: every widget and painter in every state, one page after the other.
import '../bundles'
import '#features/index'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { gameTables, loginTable } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { app, assets, scenes } from '#engine'
import { PaintWorkers } from '#engine/render/painting/paintWorkers'
import { Stage } from '#engine/render/stage'
import { parseConfData } from '#hotUpdate/InitRes'
import { gamedef } from '#schema/messages'
import { fonts } from '../bundles/fonts'
import type { Page } from './page'

/**
 * With `eager` the modules are loaded along with this one, so their default exports can be read at
 * once. A new file under pages needs no entry here, but its default export must be a list of
 * pages.
 */
const modules = import.meta.glob<{ default: Page[] }>('./pages/**/*.ts', { eager: true })
/**
 * Sorted by name, so that the menu and the page shown by default don't depend on the order of the
 * files.
 */
const pages = Object.values(modules)
  .flatMap(module => module.default)
  .sort((a, b) => a.name.localeCompare(b.name))
const address = new URL(location.href)
const wanted = address.searchParams.get('page')
const found = pages.find(page => page.name === wanted)
if (wanted && !found) console.error(`There is no page ${wanted}, only ${pages.map(page => page.name).join(', ')}`)
/**
 * A wrong or missing name falls back to the first page; without pages this is undefined and
 * nothing is shown.
 */
const current = found ?? pages[0]

const menu = document.querySelector('nav')!
for (const { name } of pages) {
  const link = document.createElement('a')
  // Names hold slashes, commas and spaces, as in "battle/seats, duel", so they are encoded. The
  // link replaces the whole query, which drops `bare` and `native`.
  link.href = `?page=${encodeURIComponent(name)}`
  link.textContent = name
  link.className = name === current?.name ? 'on' : ''
  menu.append(link)
}
document.body.classList.toggle('bare', address.searchParams.has('bare'))

// Listens before the first wait, so that errors told while things load are logged too.
app.on('error', error => console.error(error))
await LocalDataMgr.open()
const stage = new Stage(document.querySelector<HTMLElement>('#game')!, {
  fonts,
  painters: new PaintWorkers(() => new Worker(new URL('../painter.ts', import.meta.url), { type: 'module' })),
})
await stage.start()
const folders = ['prefabs', 'adventure', 'workshop', 'config']
// Turns the callbacks into promises: the folders load side by side, and the tables wait for the
// slowest.
await Promise.all(folders.map(folder => new Promise(done => assets.loadDir(folder, done))))
await Promise.all(
  ([loginTable, ...gameTables, 'workshop'] as const).map(table => new Promise(done => JsonUtil.load(table, done))),
)
parseConfData()
GameCore.isNative = address.searchParams.get('native') === '1'
// In whole seconds. Pages count their start times back from it, such as 372 seconds, so it must be
// set before a page is built.
GameCore.serverTimeStamp = Math.floor(Date.now() / 1000)
GameCore.myUserData.baseInfo = new gamedef.UserInfoForClient({
  user_id: 100_386,
  nickname: '观星者',
  gender: 1,
  level: 30,
  avatar_data: { head_item_id: 900_061, head_border_item_id: 100_078 },
  currency: { 1: 3260, 2: 128_400 },
})
if (current) scenes.show(`gallery ${current.name}`, current.build)
// A picture before the page's first frames would show the empty stage.
requestAnimationFrame(() => requestAnimationFrame(() => (document.body.dataset.isBuilt = 'true')))
