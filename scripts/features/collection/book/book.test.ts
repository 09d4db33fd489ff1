/*
 * Plays the collection windows against a test server: the book itself, the detail windows of
 * cards, gods and skins, and the previews. A test starts with begin, which sets the clock and the
 * player's data, then opens a window, taps or hovers over nodes by their path, and checks what is
 * shown, heard or sent. Answers of the server are given by hand through server.tell, and their
 * order is often the very thing under test. world.advance lets time pass between the steps.
 */
import { expect, onTestFinished, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Sprite } from '#engine'
import { useSpeakers } from '#engine/assets/audio'
import { HeroSkinSlideComp } from '#features/collection/skin/HeroSkinSlideComp'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import { WinMgr } from '#ui/windows/WinMgr'

async function begin(data: Init<cmsg.CNotifyUserData>) {
  clock('2026-01-05 12:00:00')
  // The clock is set before the lobby starts, so times in the data are measured from noon. A test
  // that passes its own user replaces this one whole, since the spread is shallow, and must bring
  // level and guide_step itself.
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999, currency: [0, 0, 9999] }, ...data })
  WinMgr.clear()
  return { world, server, last: () => server.sent.at(-1)!.message }
}

const shards = { item_id: 4222229, count: 5000 }

test('the book lists what the player has, and once more what he lacks', async () => {
  const { world } = await begin({ build_cards: [1023, 91023, 1024].map(card_id => ({ card_id, count: 1 })) })
  WinMgr.showWin(WinMgr.ILLUSTRATEDBOOK)
  world.advance(0.6)
  // Both twins count toward the progress, so three cards are owned while the list below shows two.
  expect(world.texts('cards/progress').join()).toMatch(/已收藏：3\/\d+/)
  world.tap('mainWin/cards')
  world.advance(0.2)
  const listed = () => world.need('mainWin/list/content').children.map(({ name }) => name)
  // The animated card stands for its twin.
  expect(listed().toSorted()).toEqual(['card_1024', 'card_91023'])
  world.tap('mainWin/notOwn')
  world.advance(0.2)
  // 1023 is owned though its tile is missing from the list above, so it must not turn up among the
  // cards the player lacks.
  expect(listed()).not.toContain('card_1023')
  expect(listed()).toContain('card_1000')
  world.tap('mainWin/close')
  world.advance(0.2)
  expect(world.texts('mainWin/titleText')).toEqual(['收藏图鉴'])
})

test('the parts of the collection shine under the pointer', async () => {
  const { world } = await begin({})
  WinMgr.showWin(WinMgr.ILLUSTRATEDBOOK)
  world.advance(0.6)
  world.hover('mainWin/skins')
  expect(world.find('skins/light')).not.toBeNull()
  world.hover('mainWin/cards')
  // The light leaves skins once the pointer rests on cards, so just one of the two shines.
  expect([world.find('skins/light'), world.find('cards/light')]).toEqual([null, expect.anything()])
})

test('only what was seen in the list is no longer new', async () => {
  const { world } = await begin({ build_cards: [{ card_id: 1023, count: 1 }] })
  const { buildCardData } = UserDataMgr
  // Added after the start of the lobby, 1024 counts as new, as the first check below shows.
  buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: 1024, count: 1 })])
  WinMgr.showWin(WinMgr.ILLUSTRATEDBOOK)
  world.advance(0.6)
  // Opening and closing skins must not settle what is new among the cards, though onClose calls
  // updateNewGet on all three parts.
  world.tap('mainWin/skins')
  world.advance(0.3)
  world.tap('mainWin/close')
  expect(buildCardData.isNewget(1024)).toBe(true)
  world.tap('mainWin/cards')
  world.advance(0.3)
  world.tap('mainWin/close')
  expect(buildCardData.isNewget(1024)).toBe(false)
})

test('a card is made, made animated, and its plain twin taken apart', async () => {
  const { world, server, last } = await begin({ items: [shards, { item_id: 10078, count: 1 }] })
  // Tells the client that it now owns the card, apart from the reply to its request.
  const give = (card_id: number) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEBUILDCARD, { build_cards: [{ card_id, count: 1 }] })
  const confirm = () => {
    world.tap('composeView/btn')
    world.advance(0.5)
    world.tap('confirmWin/ok')
  }
  WinMgr.showWin(WinMgr.BuildDetail, WinMgr.Hide, 1023)
  world.advance(0.5)
  confirm()
  expect(last()).toMatchObject({ card_id: 1023 })
  server.tell(ProtoBufId.CMSG_CRESPCOMPOSEBUILDCARD, { card_id: 1023 })
  give(1023)
  world.advance(0.5)
  WinMgr.closeTargetWin(WinMgr.NEWGET)
  world.advance(0.5)
  // The same button now asks for the animated version, since the plain card is owned; the request
  // names both ids.
  confirm()
  expect(last()).toMatchObject({ card_id: 1023, new_card_id: 91023 })
  give(91023)
  server.tell(ProtoBufId.CMSG_CRESPUPGRADEBUILDCARD, { new_card_id: 91023 })
  world.advance(1.5)
  expect(world.need('buildcardDetailWin/texts').children).toHaveLength(3)
  world.tap('buildcardDetailWin/decompose')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  expect(last()).toMatchObject({ card_id: 1023 })
  // The upgrade request carried card_id 1023 too, so only the class tells that a new message was
  // sent.
  expect(last()).toBeInstanceOf(cmsg.CReqDecomposeBuildCard)
})

test('a static card that came apart leaves the animated one on its page', async () => {
  const { world, server } = await begin({ build_cards: [1023, 91023].map(card_id => ({ card_id, count: 1 })) })
  WinMgr.showWin(WinMgr.BuildDetail, WinMgr.Hide, 1023)
  world.advance(0.5)
  world.tap('buildcardDetailWin/decompose')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  // The plain card is gone before the reply arrives, and the page must then stand for 91023, which
  // is still owned.
  server.tell(ProtoBufId.CMSG_CNOTIFYDELETEBUILDCARD, { build_card_id: [1023] })
  server.tell(ProtoBufId.CMSG_CRESPDECOMPOSEBUILDCARD, {})
  world.advance(0.1)
  const isShown = (name: string) => world.find(`buildcardDetailWin/${name}`) !== null
  expect(['notOwned', 'composeView', 'decompose'].filter(isShown)).toEqual([])
})

test('refining leaves locked attributes alone, for a price', async () => {
  const hero = { hero_id: 13, strength: 5, intellect: 2, speed: 4 }
  const { world, server, last } = await begin({ heros: [{ ...hero, refine: { total_times: 9 } }] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 13)
  world.advance(0.5)
  world.tap('heroAttributeView/tab_2')
  world.advance(0.3)
  // Nine refinings are on record, and the prompt promises a rise after one more.
  expect(world.texts('refine/prompt').join()).toBe('洗炼1次后必有属性值提升')
  // Rows 0 and 2 get their locks and the third tap changes nothing: the request below names just
  // [0, 2].
  for (const stat of [0, 2, 1]) world.tap(`row${stat}/lock`)
  expect(world.texts('refine/price')).toEqual(['400', '1', '200'])
  world.tap('options/refine')
  expect(last()).toMatchObject({ hero_id: 13, lock_stats: [0, 2], save: false })
  const refined = { ...hero, refine: { stats: { 1: 1 }, total_times: 10 } }
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [refined] })
  world.advance(0.3)
  world.tap('options/drop')
  expect(last()).toMatchObject({ hero_id: 13, save: false })
  // save was false in the refining request as well, so the class is what proves that the drop was
  // sent.
  expect(last()).toBeInstanceOf(cmsg.CReqRefineHeroSave)
})

test('what refining changed is told, though it was kept at once', async () => {
  const hero = { hero_id: 13, strength: 5, intellect: 2, speed: 4 }
  const { world, server } = await begin({ heros: [hero] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 13)
  world.advance(0.5)
  world.tap('heroAttributeView/tab_2')
  // The reply comes first and the hero follows with the change already in it: strength goes from 5
  // to 6, as the 1 for stat 0 says.
  server.tell(ProtoBufId.CMSG_CRESPREFINEHEROCARD, { hero_id: 13, stats: { 0: 1, 1: 0 } })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ ...hero, strength: 6 }] })
  world.advance(1)
  expect(world.need('row0/change').need(Sprite).picture).toMatch(/\/1$/)
  // A change of 0 gets no picture.
  expect(world.find('row1/change')).toBeNull()
})

test('a change that was kept is not shown once more by the light that was to bring it', async () => {
  const hero = { hero_id: 13, strength: 5, intellect: 2, speed: 4 }
  const { world, server } = await begin({ heros: [hero] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 13)
  world.advance(0.5)
  world.tap('heroAttributeView/tab_2')
  // The open change arrives with the hero and again with the reply, so it is still due to be shown
  // when the save comes 0.1 later.
  const refined = { ...hero, refine: { stats: { 0: 1 }, total_times: 1 } }
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [refined] })
  server.tell(ProtoBufId.CMSG_CRESPREFINEHEROCARD, { hero_id: 13, stats: { 0: 1 } })
  world.advance(0.1)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ ...hero, strength: 6 }] })
  server.tell(ProtoBufId.CMSG_CRESPREFINEHEROSAVE, {})
  world.advance(1)
  expect(world.find('row0/change')).toBeNull()
})

test('an animated card is heard as in battle, until its preview closes', async () => {
  const { world } = await begin({})
  // Holds the paths that are sounding now: play adds one and stop takes it out, so an empty set
  // means silence.
  const heard = new Set<string>()
  useSpeakers({
    play(path, { volume }) {
      heard.add(path)
      return { volume, stop: () => heard.delete(path) }
    },
  })
  // The speakers set here would outlast the test, so they are reset even when an expectation
  // fails.
  onTestFinished(() => useSpeakers(null))
  WinMgr.showWin(WinMgr.dynamicCardAnimateWin, WinMgr.None, 91023)
  world.advance(0.5)
  expect(world.texts('dynamicCardAnimateWin/card')).toEqual(['阿瑞斯之怒'])
  // The path ends in the TemplateId that DynamicCardAnimateWin puts into it, 37, and not in the
  // card id 91023.
  expect([...heard]).toEqual(['resruntime/dub/effect_card_37'])
  WinMgr.lastPopupWindow!.onClose()
  world.advance(0.5)
  expect([...heard]).toEqual([])
})

test('a skin that moves shows how before the player has it', async () => {
  const { world } = await begin({ heros: [{ hero_id: 4 }] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 4, 1, 10004101)
  world.advance(0.5)
  world.tap('heroDetailWin/animate')
  world.advance(0.5)
  expect(world.texts('heroAnimateWin/tabs').slice(0, 3)).toEqual(['登场', '攻击', '受伤'])
  expect(world.need('heroAnimateWin/god').need(Sprite).picture).toBe('hero/10004001')
})

test('the price of a skin follows the sale that begins while it is looked at', async () => {
  const { world } = await begin({ heros: [{ hero_id: 2 }] })
  clock('2026-12-27 23:59:50')
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 2, 1, 10002001)
  world.advance(0.5)
  expect(world.texts('buyView').join()).toContain('1188')
  expect(world.find('buyView/before')).toBeNull()
  clock('2026-12-28 00:00:01')
  // The tick is sent by hand, so the new price has to appear without the window being opened
  // again.
  GameCore.emit(GameCore.SECOND_TICK)
  world.advance(0.1)
  expect(world.texts('buyView').join()).toContain('988')
  expect(world.texts('buyView/before')).toEqual(['1188'])
})

test('the adventure values of a god can be looked at from the level on that opens adventures', async () => {
  // Level 19 is one short, and the tab must appear at level 20 while the window stays open.
  const { world, server } = await begin({ user: { level: 19, guide_step: 9999 }, heros: [{ hero_id: 13 }] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 13)
  world.advance(0.5)
  expect(world.find('heroAttributeView/tab_2')).toBeNull()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 20, total_exp: 1 })
  expect(world.find('heroAttributeView/tab_2')).not.toBeNull()
})

test('a skin that the player has made is revealed over the collection in which he made it', async () => {
  const { world, server } = await begin({ heros: [{ hero_id: 52 }] })
  WinMgr.showWin(WinMgr.BOOKSKINDETAILWIN, WinMgr.Hide, 1, 10052001)
  world.advance(0.5)
  // Looked up anew at each call, so a tile built again after an update is still found.
  const tile = () => world.need('skinListItem/skins').children.map(one => one.need(HeroSkinComp))[0]!
  expect([tile().skinId, tile().notOwnActive]).toEqual([10052001, true])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATESKIN, { skins: [{ skin_id: 10052001 }] })
  world.advance(0.1)
  expect(tile().notOwnActive).toBe(false)
  // Ownership has arrived before this reply, and the reveal is looked for after it.
  server.tell(ProtoBufId.CMSG_CRESPCOMPOSEHEROSKIN, { skin_id: 10052001 })
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.NEWGET)
})

test('from a collection the way leads to where a god puts his skins on, and on to how he looks in them', async () => {
  const { world } = await begin({ heros: [{ hero_id: 52 }], skins: [{ skin_id: 10052002 }] })
  WinMgr.showWin(WinMgr.BOOKSKINDETAILWIN, WinMgr.Hide, 1, 10052001)
  world.advance(0.5)
  world.tap(world.need('skinListItem/skins').children[1]!)
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.SkinDetail)
  const chosen = () => world.need('heroFullSkinWin/skins').need(HeroSkinSlideComp).selectHeroId
  world.tap('skinDetailWin/look')
  world.advance(0.5)
  // Remembers the skin chosen at first; one to the right of the middle, with x above 0, is tapped
  // next.
  const before = chosen()
  world.tap(world.need('heroFullSkinWin/skins').children.find(({ x }) => x > 0)!)
  world.advance(0.5)
  expect(chosen()).not.toBe(before)
})

test('the skin that a god has just put on is seen large, and for how long he has it', async () => {
  // begin sets the clock to 12:00, which leaves this skin one hour.
  const skin = { skin_id: 10002001, expire_time: clock('2026-01-05 13:00:00') }
  const { world, server } = await begin({ heros: [{ hero_id: 2 }], skins: [skin] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 2, 1, skin.skin_id)
  world.advance(0.5)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: 2, skin_id: skin.skin_id }] })
  world.tap('heroDetailWin/tab_0')
  expect(world.texts('heroDetailWin').join()).toContain('剩余时间')
  world.tap('heroDetailWin/look')
  world.advance(0.5)
  expect(world.need('heroFullSkinWin/skins').need(HeroSkinSlideComp).selectHeroId).toBe(skin.skin_id)
})

test('the time that is left belongs to the skin that is seen, not to the one that is worn', async () => {
  const lent = { skin_id: 10002001, expire_time: clock('2026-01-05 13:00:00') }
  const { world, server } = await begin({ heros: [{ hero_id: 2, skin_id: lent.skin_id }], skins: [lent] })
  const isTimed = () => world.find('heroDetailWin/time') !== null
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 2, 1)
  world.advance(0.5)
  expect(isTimed()).toBe(true)
  // The first look stands at the end of the list and has no time limit.
  const first = world.need('heroSkinInfoView/skins/content').children.at(-1)!
  world.tap(first)
  expect(isTimed(), 'the first look is his for good').toBe(false)
  // Without skin_id the god wears no skin, yet the lent one must still show its time when chosen.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: 2 }] })
  world.advance(0.1)
  world.tap(`heroSkinInfoView/skin_${lent.skin_id}`)
  expect(isTimed(), 'also while he does not wear it').toBe(true)
})

test('away from his skins a god is looked at in what he wears, also after another one was bought', async () => {
  const bought = { skin_id: 10002001 }
  const { world, server } = await begin({ heros: [{ hero_id: 2 }] })
  // Read before a skin is bought, so that the last check compares with what he wore at the start.
  const worn = UserDataMgr.heroData.getHeroSkinId(2)
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 2, 1, bought.skin_id)
  world.advance(0.5)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATESKIN, { skins: [bought] })
  world.tap('heroDetailWin/tab_0')
  // A skin of another god arrives as well and must not alter what this one is seen in.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATESKIN, { skins: [{ skin_id: 10052001 }] })
  world.advance(0.1)
  world.tap('heroDetailWin/look')
  world.advance(0.5)
  expect(world.need('heroFullSkinWin/skins').need(HeroSkinSlideComp).selectHeroId).toBe(worn)
})

test('a skin that can be neither bought nor made tells how one comes by it', async () => {
  const { world } = await begin({ heros: [{ hero_id: 52 }] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 52, 1, 10052002)
  world.advance(0.5)
  expect(world.find('heroSkinInfoView/way')).toBeNull()
  world.tap('heroSkinInfoView/skin_10052001')
  world.tap('heroSkinInfoView/way')
  world.advance(0.5)
  expect(world.texts('confirmWin').join()).toContain('绝版珍藏')
})

test('the first look of a god is worn by wearing none', async () => {
  const { world, last } = await begin({ heros: [{ hero_id: 2, skin_id: 10002001 }], skins: [{ skin_id: 10002001 }] })
  WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, 2, 1)
  world.advance(0.5)
  // The first look is the last tile and has no id of its own in the request: wearing it sends
  // skin_id 0.
  world.tap(world.need('heroSkinInfoView/skins/content').children.at(-1)!)
  world.tap('heroSkinInfoView/wear')
  expect(last()).toMatchObject({ hero_id: 2, skin_id: 0 })
})
