// A window that stays open while something changes must show what the same window shows when it is opened anew.
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { view } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { startClient, steps } from '#test/players/liveGame'
import { enter } from '#test/players/liveServer'
import { WinMgr } from '#ui/windows/WinMgr'
import { looksOf, staleElements } from './looks'
import { type Game, type News, ofLine, ofTime, own, tellMuch } from './news'
import { type Opened, openAnew, settle, tabsOf } from './opened'
import { misplaced, placesOf } from './places'
import { agree, type Target, targetsIn, touch } from './taps'

const start = new Date('2026-06-15 12:00')
/** Of one fault, the first elements tell enough. */
const maxNamed = 9

const shorter = (a: string[], b: string[]) => (b.length < a.length ? b : a)

/** What taps can change; tasks also count by themselves. */
const stateOf = ({ player: { state } }: Game) => JSON.stringify({ ...state, quests: null })

/** Taps everything. What changes the player is compared at once; what changes the window alone is a choice. */
async function touchAll(game: Game, opened: Opened, tab: number): Promise<{ choices: Target[]; stale: string[] }> {
  const [choices, stale]: [Target[], string[]] = [[], []]
  let window = await openAnew(opened, tab)
  for (const target of targetsIn(window)) {
    const [looks, state] = [looksOf(window), stateOf(game)]
    if (!(await touch(window, target))) continue
    await agree()
    if (!GameCore.currentSceneIsLobby || WebSocketMgr.instance.isCaching) {
      throw new Error(`${opened[0]}: ${target.path} leaves the lobby, so taps.ts has to know it`)
    }
    const isTop = WinMgr.lastPopupWindow?.node === window
    await settle(window)
    const hasActed = stateOf(game) !== state
    const held = looksOf(window)
    const isClosed = !window.alive
    if (!isClosed && !hasActed && staleElements(held, looks).length === 0) continue
    const compare = async (choice?: Target) => staleElements(held, looksOf(await openAnew(opened, tab, choice)))
    const old = isClosed ? [] : await compare()
    if (old.length > 0) {
      // The tap may have chosen something as well.
      const again = await compare(target)
      if (hasActed && again.length > 0) {
        stale.push(`after a tap on ${target.path}`, ...shorter(old, again).slice(0, maxNamed))
      } else if (!hasActed && isTop) choices.push(target)
    }
    window = await openAnew(opened, tab)
  }
  return { choices, stale }
}

/** Tells him much while the window waits for what it has asked for. */
async function tellEarly(game: Game, opened: Opened, tab: number): Promise<string[]> {
  const window = await openAnew(opened, tab, undefined, () => tellMuch(game))
  await settle(window)
  const old = staleElements(looksOf(window), looksOf(await openAnew(opened, tab)))
  return old.length > 0 ? ['after much before its answers', ...old.slice(0, maxNamed)] : []
}

/** He turns a tablet, or pulls at the window's edge. */
async function resize(opened: Opened, tab: number): Promise<string[]> {
  const window = await openAnew(opened, tab)
  view.fit(1600, 1200)
  await steps(50)
  const held = placesOf(window)
  const fresh = await openAnew(opened, tab)
  await steps(50)
  const moved = misplaced(held, placesOf(fresh))
  view.fit(1600, 900)
  return moved.length > 0 ? ['after the screen has changed', ...moved.slice(0, maxNamed)] : []
}

/** Tells him one thing after the other, while he has chosen this or that. */
async function tellAll(game: Game, news: News, opened: Opened, tab: number, choices: Target[]): Promise<string[]> {
  const stale: string[] = []
  const told = Object.entries(news)
  const states = [undefined, ...choices]
  let chosen: Target | undefined
  let window = await openAnew(opened, tab)
  for (const [i, [what, happen]] of told.entries()) {
    const choice = states[Math.floor((i * states.length) / told.length)]
    if (choice !== chosen) window = await openAnew(opened, tab, choice)
    chosen = choice
    await happen(game)
    await settle(window)
    const held = looksOf(window)
    window = await openAnew(opened, tab, choice)
    let old = staleElements(held, looksOf(window))
    if (choice && old.length > 0) {
      // By now the tap closes the window, or the news took the choice back.
      old = window.alive ? shorter(old, staleElements(held, looksOf(await openAnew(opened, tab)))) : []
      window = await openAnew(opened, tab, choice)
    }
    if (old.length > 0) stale.push(`after ${what}${choice ? `, with ${choice.path}` : ''}`, ...old.slice(0, maxNamed))
  }
  return stale
}

/** Every element of them that shows on any tab what was, after what was told or done while they were open. */
async function staleWindows(windows: readonly Opened[], news: News, before?: News[string]): Promise<string[]> {
  // Nobody else does anything meanwhile.
  let now = +start
  const server = await startClient({ pace: 0.2, seed: 3, clock: () => now })
  // Tasks count the seconds online.
  vi.spyOn(UserDataMgr.questData, 'onTick').mockReturnValue()
  let phone = 13_912_340_000

  async function begin(): Promise<Game> {
    now = +start
    GameCore.clearWhenLogout()
    const id = await enter(String(++phone))
    GameCore.gotoLobby()
    for (let tries = 0; tries < 300 && !GameCore.currentSceneIsLobby; tries++) await steps(1)
    const game: Game = {
      server,
      player: server.game.player(id)!,
      turnClock(to) {
        now = +to(new Date(now))
      },
    }
    server.console('level 30', id)
    await before?.(game)
    await steps(30)
    return game
  }

  const takesMuch = Object.keys(ofLine).every(what => what in news)
  const all: string[] = []
  for (const opened of windows) {
    const [key, ...args] = opened
    for (let tab = 0, tabs = 1; tab < tabs; tab++) {
      const game = await begin()
      const moved = await resize(opened, tab)
      const { choices, stale } = await touchAll(game, opened, tab)
      stale.push(...moved)
      if (takesMuch) stale.push(...(await tellEarly(game, opened, tab)))
      stale.push(...(await tellAll(await begin(), news, opened, tab, choices)))
      if (stale.length > 0) all.push(`${key} ${args}, tab ${tab}`, ...stale.map(each => `  ${each}`))
      tabs = tabsOf(await openAnew(opened, 0))
    }
  }
  return all
}

/** A test of windows, each on all of its tabs, for somebody to whom something happened `before`. */
export function keepUp(
  what: string,
  windows: readonly Opened[],
  news: News = { ...own, ...ofLine, ...ofTime },
  before?: News[string],
) {
  test(`an open window shows what a new one shows: ${what}`, { timeout: 1_200_000 }, async () => {
    const stale = await staleWindows(windows, news, before)
    expect(stale, stale.join('\n')).toEqual([])
  })
}
