// A phone shows the design at less than half its size: what it says must stay legible, and a thumb must hit it.
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BattleInfo } from '#battle/table/info/BattleInfo'
import { JsonUtil } from '#common/tables/JsonUtil'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, scenes, view } from '#engine'
import { chestPreview } from '#features/collection/bag/chestContents'
import { ItemInfoComp } from '#features/collection/bag/ItemInfoComp'
import { UserInfoView } from '#features/profile/info/UserInfoView'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import type { HeroDesignWin } from '#features/workshop/design/HeroDesignWin'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { scenes as states } from '#server/battle/table/scenes'
import { startGame } from '#test/battles/tableGame'
import { visitWorkshop } from '#test/openWindows/news'
import { startClient, steps, uncover, until } from '#test/players/liveGame'
import { enter } from '#test/players/liveServer'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { firstHour } from './firstHour'
import { judge, look } from './look'
import { votedHero, windows } from './windows'

/**
 * Battles and the first hour take it whole as start options; the lobby sets the view from it by
 * hand.
 */
interface Phone {
  width: number
  height: number
  touch: boolean
}

/**
 * Loaded at once, keyed by path. A layout is built only when its function is called, and whoever
 * calls it has to destroy the root.
 */
const layouts = import.meta.glob<() => Node>(['../../scripts/**/*.layout.ts', '!**/*scene*', '!**/pc/**'], {
  eager: true,
  import: 'default',
})
/**
 * Takes off folders and ending: `a/b/BagWin.layout.ts` becomes `BagWin`. A window key without that
 * ending loses only its folders, so both kinds can be compared.
 */
const fileOf = (path: string) => path.replace(/^.*\/|\.layout\.ts$/g, '')

/** All of its tabs. */
async function lookThrough(screen: string, window: Node): Promise<void> {
  look(screen, window)
  const tabs = window.getDeep(TabGroup)
  const count = tabs?.container.children.filter(({ name }) => /^tab_/.test(name)).length ?? 0
  // The first look stands for tab 0, so the loop starts at 1. Labels count from 1: index 1 is
  // reported as "tab 2". Without a TabGroup the count is 0 and the loop does not run.
  for (let i = 1; i < count; i++) {
    tabs!.selectTabByIndex(i)
    await steps(12)
    // Choosing a tab may close the window, and a destroyed node has nothing to measure.
    if (window.alive) look(`${screen}, tab ${i + 1}`, window)
  }
}

async function settle(): Promise<void> {
  await steps(60)
  await uncover()
  await steps(60)
}

/** First with nothing, then with nearly all that a player can have. */
async function lookAtLobby(phone: Phone): Promise<void> {
  // Seed and clock are fixed, so that what the lobby shows does not change from run to run.
  const server = await startClient({ pace: 0.02, seed: 3, clock: () => +new Date('2026-06-15 12:00') })
  view.isTouched = true
  view.fit(phone.width, phone.height)
  const id = await enter('13955550001')
  // The server's record and the client's own data both get the long name, before the lobby is
  // built from them.
  bearLongName(server.game.player(id)!.state.user, GameCore.myUserData.baseInfo!)
  GameCore.gotoLobby()
  await until(() => GameCore.currentSceneIsLobby)
  await settle()
  look('lobby of a newcomer', scenes.root)
  await lookAtProfile()
  await lookAtOffers()
  const gains = ['level 60', 'guild', 'mails', 'vip 5', 'stars 30', 'spirit 1 62', 'spirit 3 41', 'spirit 7 25']
  // These come only after the newcomer's lobby, profile and offers were looked at, as those need
  // an account that still has nothing.
  for (const line of gains) server.console(line, id)
  await settle()
  look('lobby', scenes.root)
}

/** As long as names get. */
const nickname = '雅典娜的猫头鹰'

function bearLongName(...users: { nickname: string }[]): void {
  for (const user of users) user.nickname = nickname
}

/** What somebody sees who has never paid. */
async function lookAtOffers(): Promise<void> {
  const privileges = WinMgr.showWin(WinMgr.RECHARGE, WinMgr.None, 2)!
  await steps(40)
  look('rechargeWin of a newcomer', privileges.node)
  WinMgr.clear()
}

async function lookAtProfile(): Promise<void> {
  const profile = WinMgr.showWin(WinMgr.USER)!
  await steps(40)
  look('userInfoWin', profile.node)
  profile.node.getDeep(UserInfoView)!.showBuildCardClick(0)
  await steps(40)
  look('userInfoWin, a collection', profile.node.find('collectionTip')!)
  WinMgr.clear()
}

/** Numbers of games as long as they get. */
function winOften(): void {
  const { GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType
  const won = [GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa].map(
    rule => [rule, { total_count: 1284, win_count: 1284 }] as const,
  )
  // Replaces the whole record, keyed by rule. Wins equal games, so both numbers have four digits.
  GameCore.myUserData.gameResult = new gamedef.GameResultData({ rule_record: Object.fromEntries(won) })
}

/** Each as the game opens it. Answers their names. */
async function lookAtWindows(): Promise<Set<string>> {
  const opened = new Set<string>()
  // Arguments are either plain values, passed on as they are, or one function that returns their
  // list. It is called just before its window opens, so it can read ids that exist only once the
  // workshop was visited.
  for (const [key, ...args] of windows) {
    WinMgr.clear()
    await steps(4)
    const window = WinMgr.showWin(key, WinMgr.None, ...((typeof args[0] === 'function' ? args[0]() : args) as never))
    await steps(40)
    expect(window?.node.shown, key).toBe(true)
    await lookThrough(fileOf(key), window!.node)
    // Lower case on both sides, here and in lookAtOtherWindows, lets a key match its layout file
    // even if they differ in capitals.
    opened.add(fileOf(key).toLowerCase())
  }
  return opened
}

/** What each chest says of itself. */
async function lookAtChests(): Promise<void> {
  const bag = WinMgr.showWin(WinMgr.BAG)!
  const info = bag.node.getDeep(ItemInfoComp)!
  for (const row of JsonUtil.get('item')!.ItemConf.filter(row => chestPreview(row).length > 0)) {
    // One panel serves for all chests: setting its item fills it anew, and the steps let it lay
    // itself out before it is measured.
    info.item = { item_id: row.Id, count: 3 }
    await steps(4)
    look(`bagWin, ${row.Name}`, info.node)
  }
  WinMgr.clear()
}

/**
 * If no banner is found, Object.assign throws on the missing target, so a renamed banner cannot go
 * unnoticed.
 */
const hideBanner = () => Object.assign(scenes.root.find('banner')!, { active: false })

async function lookAtSkillEditor(): Promise<void> {
  const { hero_base_data } = WorkShopDataMgr.instance.getDesignHeroData(votedHero())
  // Whoever has points left is asked first.
  hero_base_data.atk = 10
  // The design has to be changed before this, since the window opens on the data it finds.
  const editor = WinMgr.showWin(WinMgr.HeroDesign, WinMgr.None, votedHero()) as HeroDesignWin
  editor.clickSpell(null, 0)
  await steps(40)
  // The bar of the workshop is smaller.
  hideBanner()
  look('heroDesignWin, a skill', editor.node)
  WinMgr.clear()
  await steps(4)
}

/** As they are built. */
async function lookAtOtherWindows(opened: Set<string>): Promise<void> {
  // The roots are added to this layer directly, without WinMgr.showWin, so it is switched on by
  // hand.
  GameCore.popupLayer!.active = true
  // Most of them belong to a battle, which has no such bar.
  hideBanner()
  // Takes the layouts that lookAtWindows has not opened. Those without a BaseWindow on their root
  // are parts of other screens and are only built and destroyed. The rest are looked at as drawn,
  // which spares them the distance to harmful buttons and the touch size of nodes that isDoubled
  // picks out.
  for (const [file, build] of Object.entries(layouts)) {
    if (opened.has(fileOf(file).toLowerCase())) continue
    const root = build()
    if (root.get(BaseWindow)) {
      GameCore.popupLayer!.addChild(root)
      await steps(20)
      look(fileOf(file), root, true)
    }
    root.destroy()
  }
}

async function lookAtTurn(phone: Phone, mode: number, seats: number): Promise<void> {
  // In the fifth mode kings choose first: this seed makes the player one.
  const { world, game, self, pickHeroes } = await startGame(mode, seats, { ...phone, seed: 8 })
  const user_info = game.battle.roles.map(({ user_id }) => ({ user_info: { user_id, nickname } }))
  // The battle gets the longest nickname for every role, so that each seat is measured with a full
  // line.
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ game_mode: mode, user_info })
  const lookAtChoice = () => {
    world.advance(2)
    look(`choice in mode ${mode}`, GameCore.popupLayer!)
  }
  lookAtChoice()
  // The player has to be among those asked, or the answer below would not be his. After it the
  // second look shows what the choice has become.
  expect(game.waiting).toContain(self)
  game.answer(self, game.ask?.idea(self) ?? null)
  lookAtChoice()
  pickHeroes()
  const isFree = () => game.waiting.includes(self) && !!world.find('endTurn')
  // At most 400 rounds of 0.3 seconds, 120 in all. Others answer in each round; the player only
  // when i is 39, 79 and so on, about 12 seconds apart, and not once his turn is free, so that the
  // loop ends with his turn still open.
  for (let i = 0; i < 400 && !isFree(); i++) {
    world.advance(0.3)
    // The player himself answers what comes before his turn, once the table has shown it.
    const due = game.waiting.filter(role => role !== self || (i % 40 === 39 && !isFree()))
    for (const role of due) game.answer(role, game.ask?.idea(role) ?? null)
  }
  world.advance(2)
  // Tells a turn that was reached from a loop that ran out of rounds.
  expect(isFree()).toBe(true)
  // Set by hand, so that the look also covers the damage of a round and a combo, which a turn just
  // begun need not show.
  BattleMgr.selfRole!.damagePerRound = 12
  scenes.root.getDeep(BattleInfo)!.showComboInfo(3, gameconf.DuelResultType.DRTWin)
  world.advance(2)
  look(`battle of ${seats}`, scenes.root)
}

/**
 * Scenes without a play function have nothing to stage and are left out. The list is made on
 * loading, because test.each needs it when tests are registered.
 */
const staged = Object.entries(states).flatMap(([name, { mode, play }]) => (play ? [{ name, mode, play }] : []))

async function lookAtScene(phone: Phone, { name, mode, play }: (typeof staged)[number]): Promise<void> {
  const seats = ModeDataMgr.getModeByid(mode)?.MinPlayerCount ?? 2
  const { world, game, self, pickHeroes } = await startGame(mode, seats, phone)
  world.advance(2)
  pickHeroes()
  world.advance(6)
  // Here `steps` is what the scene wants played and hides the imported function of that name. A
  // scene may return nothing, having only changed the battle; then there is nothing to interject.
  const steps = play(game.battle, self, game.battle.foes(self)[0]!)
  if (steps) game.interject(steps)
  // Stops as soon as the player is asked and leaves his question unanswered, since that is what
  // the look is for. After 20 rounds, 6 seconds, it goes on with whatever is shown.
  for (let i = 0; i < 20 && !game.waiting.includes(self); i++) {
    for (const role of game.waiting) game.answer(role, game.ask?.idea(role) ?? null)
    world.advance(0.3)
  }
  world.advance(3)
  look(`battle, ${name}`, scenes.root)
  if (name === 'equipped') {
    const info = WinMgr.showWin(WinMgr.BattlingInfoWin, WinMgr.None, self.id, self.hero)
    world.advance(2)
    look('battle info, equipped', info!.node)
  }
  expect(world.errors).toEqual([])
}

/** Looks at the whole game on a phone of this size, in pixels. */
export function lookAtAll(width: number, height: number): void {
  const phone = { width, height, touch: true }

  // One test, because the steps build on each other: the account grows from empty to rich, the
  // workshop is visited before its windows open, and the names of opened windows decide which
  // layouts are left.
  test('the lobby and every window', { timeout: 300_000 }, async () => {
    await lookAtLobby(phone)
    winOften()
    await visitWorkshop()
    await settle()
    const opened = await lookAtWindows()
    await lookAtChests()
    await lookAtSkillEditor()
    await lookAtOtherWindows(opened)
  })

  test.each([
    [3, 2],
    [5, 8],
    [7, 4],
    [8, 5],
    [11, 2],
    [16, 4],
  ])('the choice of a god and the own turn in a battle of mode %i with %i players', (mode, seats) =>
    lookAtTurn(phone, mode, seats),
  )

  test.each(staged)('what a battle asks and shows: $name', scene => lookAtScene(phone, scene))

  firstHour(phone)
  // Has to stay last: tests run in the order in which they are registered, and these read what all
  // the looks before them have gathered.
  judge()
}
