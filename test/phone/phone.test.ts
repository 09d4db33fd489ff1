// A phone shows the design at less than half its size: what it says must stay legible, and a thumb must hit it.
import { expect, test } from 'vitest'
import { EcaType, ModeFilterType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { input, type Node, scenes, view } from '#engine'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import type { HeroDesignWin } from '#features/workshop/design/HeroDesignWin'
import { client, gameconf, gamedef } from '#schema/messages'
import { scenes as states } from '#server/battle/table/scenes'
import { startLogin } from '#test/battles/scenes'
import { startGame } from '#test/battles/tableGame'
import { firstDesign, visitWorkshop } from '#test/openWindows/news'
import { startClient, steps, uncover, until } from '#test/players/liveGame'
import { enter } from '#test/players/liveServer'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { endings } from './edges'
import { isWhole, isWithin, nameOf, scaleOf } from './places'
import { collisions, cutTexts, textsIn } from './texts'
import { areaOf, distance, isDoubled, isTappable } from './touches'

/** A long phone, one of the smallest, in its pixels, as all that follows. */
const phone = { width: 800, height: 360, touch: true }
/** The height of letters, the shorter side of what answers a finger, and how far it keeps from what does harm. */
const limits = { text: 9, touch: 30, near: 4 }
type Kind = keyof typeof limits

const others: [place: RegExp, kind: Kind, limit: number, why: string][] = [
  [/buttonbar\/(cancel|confirm|endTurn)$/, 'touch', 39, 'they decide a move'],
  [/buffSelf$|buffArea$/, 'touch', 27, 'a tap on it only tells of it'],
  [/spellAreaSelf\/spell$/, 'touch', 14, 'with those that were learned in battle they lie closer'],
  [/body\/face\/name$/, 'text', 7, 'it lies on the card of another god'],
  [/(cancel|confirm|endTurn)\/text$|words\/prompt$/, 'text', 9.8, 'they decide a move'],
  [/labelInfo\/plate\/text$/, 'text', 8.5, 'a prompt is one line, however long'],
  [/track\/handle$/, 'touch', 0, 'a finger moves the list itself'],
  [/links\/\w+$|\/links$/, 'touch', 0, 'links within a text are as high as its lines'],
  [/cards\/buildcardview$/, 'touch', 26, 'a tap on one of eight cards in a row only tells of it'],
  [/equipAreaSelf\/\w+$/, 'touch', 27, 'three lie above one another beside the hand'],
  [/cupLadderItem\/rewards/, 'touch', 16, 'a tap on one of three rewards in a row only tells of it'],
  [/heroSkinInfoItem\/(moving\/words|ribbon\/name)$/, 'text', 7, 'at the sides of a ring the tiles are smaller'],
]
/** A tap on them takes something away, and nothing asks first. */
const harmful = /^(endTurn|giveUp|quit\w*|leave|delete|refuse|fill|buy\w*)$/

/** The worst of each place. */
const faults = new Map<string, { share: number; text: string }>()
const collided: string[] = []
const cut = new Set<string>()
const ended: string[] = []
/** As drawn these lie on each other, or on the edge of what they name or count. */
const laid = /^(userInfoWin|RewardTomorrowWin): buildcardview\/over\/name .* on buildcardview|beyond (shieldItem|bag)$/

function check(screen: string, node: string, kind: Kind, size: number, what: string): void {
  const limit = others.find(([place, of]) => of === kind && place.test(node))?.[2] ?? limits[kind]
  const place = `${kind}: ${screen} ${node}`
  const share = size / limit
  // Rounding is no fault.
  if (size > limit - 0.3 || share > (faults.get(place)?.share ?? 1)) return
  faults.set(place, { share, text: `${size.toFixed(1)} of ${limit} ${place} (${what})` })
}

/** Of many alike the first few stand for all. */
const maxNamed = 4

/** Looks at all that is shown in a tree; nobody has filled it when it is as drawn. */
function look(screen: string, top: Node, asDrawn = false): void {
  for (const { name, size, words } of textsIn(top)) check(screen, name, 'text', size, words.slice(0, 12))
  for (const text of cutTexts(top)) cut.add(`${screen}: ${text}`)
  collided.push(...collisions(top).flatMap(what => (laid.test(`${screen}: ${what}`) ? [] : `${screen}: ${what}`)))
  ended.push(...endings(top).map(what => `${screen}: ${what}`))
  const seen = new Map<string, number>()
  const tapped: Node[] = []
  const visit = (node: Node) => {
    if (!node.shown) return
    const own = Math.min(node.width, node.height) * scaleOf(node)
    if (isTappable(node) && own > 1 && isWhole(node) && !(asDrawn && isDoubled(node))) {
      tapped.push(node)
      const name = nameOf(node)
      const alike = seen.get(name) ?? 0
      seen.set(name, alike + 1)
      const area = alike < maxNamed ? areaOf(node, limits.touch) : null
      // As drawn it may lie below another state.
      if (area && !(asDrawn && Math.min(...area) < own - 1)) {
        check(screen, name, 'touch', Math.min(...area), area.map(Math.round).join(' x '))
      }
    }
    node.children.forEach(visit)
  }
  visit(top)
  if (asDrawn) return
  for (const node of tapped.filter(({ name }) => harmful.test(name))) {
    for (const other of tapped) {
      if (isWithin(other, node) || isWithin(node, other)) continue
      check(screen, nameOf(node), 'near', distance(node, other), `to ${other.name}`)
    }
  }
}

const { LT1V1 } = gameconf.LadderType
const season = () => ModeDataMgr.getCurrentLadderSeason(LT1V1)?.SeasonId ?? 0
const [thor, ring, trumpet, map] = [13, 1000, 10011, 1]
/** The parameter of designed skills with the longest list. */
const namedCard = 19
const votedHero = () => firstDesign().hero_base_data!.hero_id
/** With what they are opened; all others are looked at as drawn. */
const windows: [key: WindowKey, ...args: unknown[]][] = [
  [WinMgr.QUEST],
  [WinMgr.newBieWin],
  [WinMgr.newbieHeroInfo, thor],
  [WinMgr.SIGNIN],
  [WinMgr.ACTIVITYCENTER],
  [WinMgr.ACTIVITYFIRSTCHARGE],
  [WinMgr.actKaifuWin],
  [WinMgr.ACTIVITYSEVENSHOP],
  [WinMgr.ACTIVITYSEVENSHOP, 2],
  [WinMgr.ZSLWin],
  [WinMgr.RewardTomorrowWin],
  [WinMgr.BATTLEPASS],
  [WinMgr.BPBuyLevelWin, 60],
  [WinMgr.BPAdvanceRewardWin, false],
  [WinMgr.BPBuyAdvanceWin],
  [WinMgr.HeroSpiritListWin],
  [WinMgr.HeroSpiritDetailWin, 1],
  [WinMgr.HeroSpiritReshapeWin, 7],
  [WinMgr.HeroSpiritRECRUIT],
  [WinMgr.SelectSpiritWin, map],
  [WinMgr.ExpeditionWin],
  [WinMgr.ExpeditionStartWin, 1],
  [WinMgr.TreasuryWin],
  [WinMgr.TreasuryIntroWin],
  [WinMgr.AdventureWin],
  [WinMgr.LandWin],
  [WinMgr.LandMapWin, map],
  [WinMgr.BAG],
  [WinMgr.USE_ITEM, () => [{ id: trumpet, count: 9 }]],
  [WinMgr.HEROBOOKWIN],
  [WinMgr.HEROBOOKINFOWIN, 1],
  [WinMgr.SKINBOOKWIN],
  [WinMgr.BOOKSKINDETAILWIN, 1, 10004001],
  [WinMgr.BOOKWIN],
  [WinMgr.ILLUSTRATEDBOOK],
  [WinMgr.HeroDetail, thor],
  [WinMgr.SkinDetail, 10013001],
  [WinMgr.HEROFULLSKIN, 10004101],
  [WinMgr.BuildDetail, ring],
  [WinMgr.BUILDWIN],
  [WinMgr.BuildRecommend, thor],
  [WinMgr.DeckModifyNameWin, '雷霆', 2],
  [WinMgr.SELECT_BUILD],
  [WinMgr.EditBuildWin, () => [UserDataMgr.deckData.commonDeck]],
  [WinMgr.HEROINFO, thor],
  [WinMgr.SOCIAL],
  [WinMgr.CHAT],
  [WinMgr.MAIL],
  [WinMgr.MyGuildWin],
  [WinMgr.GuildLevel],
  [WinMgr.GuildSetting],
  [WinMgr.GuildMail],
  [WinMgr.GuildRank],
  [WinMgr.GuildShopPreview],
  [WinMgr.GuildModifyName],
  [WinMgr.GuildRoleSetWin, () => [UserDataMgr.guildData.memberDataList()[1]?.user_id]],
  [WinMgr.LADDERWIN, 0, 0, ModeFilterType.LADDER],
  [WinMgr.LADDERWIN, 0, 0, ModeFilterType.COMMMON],
  [WinMgr.LADDERWIN, ModeDataMgr.MODE_CAIQUAN],
  [WinMgr.LADDERWIN, 4],
  [WinMgr.LADDERWIN, 12, 1],
  [WinMgr.MODESELECTWIN, ModeFilterType.ACTIVITY],
  [WinMgr.LADDERTASKWIN, () => [LT1V1, season()]],
  [WinMgr.DeckWin, ModeDataMgr.LADDER_MODE_2V2],
  [WinMgr.LadderHeroWin, () => [LT1V1, season()]],
  [WinMgr.EditLadderDeckWin, () => [LT1V1, season(), { hero_id: thor, cards: [] }]],
  [WinMgr.editCompetitionDeckWin, 1, { hero_id: thor, cards: [] }],
  [WinMgr.LADDERINVITEWIN, ModeDataMgr.LADDER_MODE_2V2],
  [WinMgr.competitionRankWin],
  [WinMgr.competitionRuleWin],
  [WinMgr.competitionPromptWin, true],
  [WinMgr.ChallengeWin],
  [WinMgr.HelpWin, 3],
  [WinMgr.PUBCARD_WIN, 3],
  [WinMgr.BLOCKWIN],
  [WinMgr.ACCEPTFRIEND],
  [WinMgr.TRUMPETWIN],
  [WinMgr.USER],
  [WinMgr.USERLEVELWIN],
  [WinMgr.SETTING],
  [WinMgr.SETTING, 2],
  [WinMgr.GAMERECORD, 2],
  [WinMgr.GameReport, 900],
  [WinMgr.AnnounceWin],
  [WinMgr.RANK],
  [WinMgr.RANKReward],
  [WinMgr.SHOP],
  [WinMgr.shopCardPrefab],
  [WinMgr.RECHARGE],
  [WinMgr.RECHARGE, 2],
  [WinMgr.RECHARGE, 3],
  [WinMgr.RECRUIT],
  [WinMgr.RECRUITRATE, 1],
  [WinMgr.DRAWCARDPREVIEW, 1],
  [WinMgr.QUICKBUY, () => [ItemDataMgr.getItemDataById(trumpet)?.TargetShopItemId, trumpet]],
  [WinMgr.CREATE_TABLE],
  [WinMgr.TALBESEARCH],
  [WinMgr.GUIDEBOOK],
  [WinMgr.createRole],
  [WinMgr.WorkshopWin],
  [WinMgr.workhelpWin],
  [WinMgr.HeroDesignInfo, () => [votedHero()]],
  [WinMgr.HeroDesign, () => [votedHero()]],
  [WinMgr.AddEca, EcaType.Action],
  [WinMgr.SelectParam, namedCard, new client.WorkShopECAItemData()],
  [WinMgr.HeroVote],
  [WinMgr.HeroVotingInfo, () => [votedHero(), firstDesign().design_id]],
  [WinMgr.VoteScore, () => [votedHero(), 100, firstDesign().design_id]],
  [WinMgr.SelectMode, () => [[3, 7, 8], firstDesign().design_id, votedHero()]],
]

const layouts = import.meta.glob<() => Node>(['../../scripts/**/*.layout.ts', '!**/*scene*'], {
  eager: true,
  import: 'default',
})
const fileOf = (path: string) => path.replace(/^.*\/|\.layout\.ts$/g, '')

/** All of its tabs. */
async function lookThrough(screen: string, window: Node): Promise<void> {
  look(screen, window)
  const tabs = window.getDeep(TabGroup)
  const count = tabs?.container.children.filter(({ name }) => /^tab_/.test(name)).length ?? 0
  for (let i = 1; i < count; i++) {
    tabs!.selectTabByIndex(i)
    await steps(12)
    if (window.alive) look(`${screen}, tab ${i + 1}`, window)
  }
}

test('the lobby and every window', { timeout: 300_000 }, async () => {
  const server = await startClient({ pace: 0.02, seed: 3, clock: () => +new Date('2026-06-15 12:00') })
  input.touchDevice = true
  view.fit(phone.width, phone.height)
  const id = await enter('13955550001')
  GameCore.gotoLobby()
  await until(() => GameCore.currentSceneIsLobby)
  const settle = async () => {
    await steps(60)
    await uncover()
    await steps(60)
  }
  await settle()
  look('lobby of a newcomer', scenes.root)
  const gains = ['level 60', 'guild', 'mails', 'vip 5', 'stars 30', 'spirit 1 62', 'spirit 3 41', 'spirit 7 25']
  for (const line of gains) server.console(line, id)
  await settle()
  look('lobby', scenes.root)
  const { GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType
  const won = [GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa].map(
    rule => [rule, { total_count: 1284, win_count: 1284 }] as const,
  )
  GameCore.myUserData.gameResult = new gamedef.GameResultData({ rule_record: Object.fromEntries(won) })
  await visitWorkshop()
  await settle()
  const opened = new Set<string>()
  for (const [key, ...args] of windows) {
    WinMgr.clear()
    await steps(4)
    const window = WinMgr.showWin(key, WinMgr.None, ...((typeof args[0] === 'function' ? args[0]() : args) as never))
    await steps(40)
    expect(window?.node.shown, key).toBe(true)
    await lookThrough(fileOf(key), window!.node)
    opened.add(fileOf(key).toLowerCase())
  }
  const { hero_base_data } = WorkShopDataMgr.instance.getDesignHeroData(votedHero())
  // Whoever has points left is asked first.
  hero_base_data.atk = 10
  const editor = WinMgr.showWin(WinMgr.HeroDesign, WinMgr.None, votedHero()) as HeroDesignWin
  editor.clickSpell(0)
  await steps(40)
  look('heroDesignWin, a skill', editor.node)
  WinMgr.clear()
  await steps(4)
  GameCore.popupLayer!.active = true
  // Most of the others belong to a battle, which has no such bar.
  scenes.root.find('banner')!.active = false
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
})

test.each([
  [3, 2],
  [5, 8],
  [11, 2],
])('the choice of a god and the own turn in a battle of mode %i with %i players', async (mode, seats) => {
  const { world, game, self, pickHeroes } = await startGame(mode, seats, phone)
  world.advance(2)
  look(`choice of ${seats}`, scenes.root)
  pickHeroes()
  const isFree = () => game.waiting.includes(self) && !!world.find('endTurn')
  for (let i = 0; i < 400 && !isFree(); i++) {
    world.advance(0.3)
    // The player himself answers what comes before his turn, once the table has shown it.
    const due = game.waiting.filter(role => role !== self || (i % 40 === 39 && !isFree()))
    for (const role of due) game.answer(role, game.ask?.idea(role) ?? null)
  }
  world.advance(2)
  expect(isFree()).toBe(true)
  look(`battle of ${seats}`, scenes.root)
})

const staged = Object.entries(states).flatMap(([name, { mode, play }]) => (play ? [{ name, mode, play }] : []))

test.each(staged)('what a battle asks and shows: $name', async ({ name, mode, play }) => {
  const seats = ModeDataMgr.getModeByid(mode)?.MinPlayerCount ?? 2
  const { world, game, self, pickHeroes } = await startGame(mode, seats, phone)
  world.advance(2)
  pickHeroes()
  world.advance(6)
  const steps = play(game.battle, self, game.battle.foes(self)[0]!)
  if (steps) game.interject(steps)
  for (let i = 0; i < 20 && !game.waiting.includes(self); i++) {
    for (const role of game.waiting) game.answer(role, game.ask?.idea(role) ?? null)
    world.advance(0.3)
  }
  world.advance(3)
  look(`battle, ${name}`, scenes.root)
  expect(world.errors).toEqual([])
})

test('the login', async () => {
  const { world } = await startLogin(phone)
  world.advance(1)
  expect(world.find('entry')).not.toBeNull()
  look('login', scenes.root)
})

test('larger letters find the room that they need', () => {
  expect(collided).toEqual([])
})

test('names and explanations are whole', () => {
  expect([...cut]).toEqual([])
})

test('clouds and grounds reach both edges of the longest phones', () => {
  expect(ended).toEqual([])
})

test('all is large enough', () => {
  const worst = [...faults.values()].sort((a, b) => a.share - b.share)
  expect(worst.map(({ text }) => text)).toEqual([])
})
