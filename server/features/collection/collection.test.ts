/*
 * Plays through a real client connection how heroes, skins, cards, chests and decks are granted,
 * made, lent and taken off again. Before every test a server with a fixed seed starts and one
 * client logs in, and `player` is the live state behind that client, so a test can rewrite it
 * directly and the server works on with the change. Goods mostly arrive by console commands,
 * requests go out through the client, and results are read from the replies, the notices and the
 * state. Most tests search the tables for a row with the traits they need instead of naming its
 * id.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gameconf, gamedef, type Init, type Message, type MessageType } from '#schema/messages'
import { errors } from '#server/errors'
import { isFor } from '#server/features/decks'
import type { RunningServer } from '#server/index'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { grantingItem } from './grants'

const heroPieces = 4_444_449
const cardPieces = 4_222_229
const skinPieces = 4_333_339
const upgradeStone = 10_078

let server: RunningServer
let client: TestClient
let player: Player

beforeEach(async () => {
  server = await startTestServer({ seed: 1 })
  client = await TestClient.login(server.port)
  // Each test has a server of its own with a single login, so the first one online is this
  // client's player.
  player = server.game.online[0]!
})
afterEach(() => server.close())

/** What comes until the reply, the reply last. */
async function heard<T extends Message, R extends Message>(
  type: MessageType<T>,
  reply: MessageType<R>,
  message: Init<T>,
) {
  // Emptying the log first means that the wait below counts only a reply to this request, not one
  // from an earlier step.
  client.heard.length = 0
  client.send(type, message as never)
  await expect.poll(() => client.all(reply)).toHaveLength(1)
  const names = client.heard.map(each => (each.constructor as unknown as MessageType).typeName)
  // Cutting after the reply keeps later notices out, since they could arrive or not before the
  // poll ends.
  return names.slice(0, names.indexOf(reply.typeName) + 1)
}

test('a composed hero is there before the reply, and no notice of goods shows it twice', async () => {
  // The hero needs a price in pieces and must not be there yet, or `craft` would answer with an
  // error instead of making him.
  const hero = rows('heroes', 'HeroCardConf').find(
    each => each.ComposeReqItem?.length && !each.HideInBook && !(each.Id in player.state.heroes),
  )!
  server.console(`grant ${heroPieces} 500`)
  // The grant itself brings a notice of goods. Waiting for it here keeps it out of the list that
  // `heard` collects.
  await client.next(cmsg.CNotifyGetItems)
  const request = { hero_id: hero.Id }
  expect(await heard(cmsg.CReqComposeHeroCard, cmsg.CRespComposeHeroCard, request)).toEqual([
    'CNotifyUpdateItem',
    'CNotifyUpdateHeroCard',
    'CRespComposeHeroCard',
  ])
  expect(client.all(cmsg.CRespComposeHeroCard)).toMatchObject([{ error_code: 0, ...request }])
  // An `expire_time` of 0 means owned for good. Any other number is the end of a loan.
  expect(player.state.heroes[hero.Id]!.expire_time).toBe(0)
})

test('the skins of a collection can all be made, and one on loan counts for its reward', async () => {
  const { SkinIds = [], QuestIds = [] } = rows('hero_skin', 'HeroSkinCollectionConf')[0]!
  // The pieces must cover the whole collection, as every skin in the loop below takes its own
  // price.
  server.console(`grant ${skinPieces} 5000`)
  for (const skin_id of SkinIds) {
    const made = await client.ask(cmsg.CReqComposeHeroSkin, cmsg.CRespComposeHeroSkin, { skin_id })
    expect(made.error_code).toBe(0)
  }
  // Moving the end from 0 to a time ahead turns the first skin into a loan that still runs, and
  // the reward must be given all the same.
  player.state.skins[SkinIds[0]!]!.expire_time = server.game.now + 3600
  const claimed = await client.ask(cmsg.CReqQuestReward, cmsg.CRespQuestReward, { quest_id: QuestIds[0]! })
  expect(claimed.error_code).toBe(0)
})

test('an animated skin is made out of the plain one', async () => {
  const { Id: skin_id, orginSkinId = 0 } = rows('hero_skin', 'HeroSkinConf').find(
    each => each.IsDynamic && each.ComposeReqItem,
  )!
  server.console(`grant ${upgradeStone} 9`)
  const make = () => client.ask(cmsg.CReqComposeHeroSkin, cmsg.CRespComposeHeroSkin, { skin_id })
  // The check for the plain skin comes before any price is taken, so the stones are all still
  // there for the second try.
  expect((await make()).error_code).toBe(errors.notOwned)
  // Without an `expire_time` the plain skin counts as owned for good, which is what making the
  // animated one asks for.
  player.state.skins[orginSkinId] = new gamedef.Skin({ skin_id: orginSkinId })
  expect((await make()).error_code).toBe(0)
  expect(player.state.skins[skin_id]?.expire_time).toBe(0)
})

test('an upgraded card can give its plain copy back, and decks go on with the animated one', async () => {
  const plain = rows('cards', 'BuildCardConf').find(each => each.UpgradeToDynamicReqItem?.length && !each.HideInBook)!
  // The plain and the animated card are two rows with one `TemplateId`, and `IsDynamic` tells them
  // apart.
  const animated = rows('cards', 'BuildCardConf').find(each => each.IsDynamic && each.TemplateId === plain.TemplateId)!
  player.state.buildCards[plain.Id] = new gamedef.BuildCard({ card_id: plain.Id, count: 1 })
  const deck = Object.values(player.state.decks)[0]!
  // The deck holds nothing but the plain card, so the swap for the animated one shows clearly at
  // the end.
  deck.cards = [plain.Id]
  const decompose = () => client.ask(cmsg.CReqDecomposeBuildCard, cmsg.CRespDecomposeBuildCard, { card_id: plain.Id })
  // Only the plain card is owned so far. Giving it back needs the animated one too, so this is the
  // answer for something not owned.
  expect((await decompose()).error_code).toBe(10100)
  server.console(`grant ${upgradeStone} 1`)
  const upgrade = { card_id: plain.Id, new_card_id: animated.Id }
  expect(await client.ask(cmsg.CReqUpgradeBuildCard, cmsg.CRespUpgradeBuildCard, upgrade)).toMatchObject({
    error_code: 0,
    new_card_id: animated.Id,
  })
  const pieces = () => player.state.items[cardPieces]?.count ?? 0
  // Read after the upgrade, so that only the grants and the decomposing below count.
  const before = pieces()
  // The upgrade left the plain card in place, so both are owned by now and each further copy turns
  // into 400 pieces: 2 * 400 = 800 more than before.
  for (const { Id } of [plain, animated]) {
    server.console(`grant ${grantingItem(gameconf.ItemType.ITCardBuild, Id)} 1`)
  }
  expect(pieces()).toBe(before + 2 * 400)
  // Giving the plain card back brings a third 400, so the sum ends at 1200 above the start.
  expect((await decompose()).error_code).toBe(0)
  expect(deck.cards).toEqual([animated.Id])
  expect(pieces()).toBe(before + 3 * 400)
})

test('a chest holds one of its prizes, a gift all of them', async () => {
  // Returns how many different goods one use brings. The grant sends a notice of its own, which
  // has to be awaited before the item is used, or it would be taken for the prize.
  const open = async (item_id: number) => {
    await client.forget(cmsg.CNotifyGetItems)
    server.console(`grant ${item_id} 1`)
    await client.next(cmsg.CNotifyGetItems)
    await client.ask(cmsg.CReqUseItem, cmsg.CRespUseItem, { item_id, count: 1 })
    // `contents` adds up equal ids, so the length counts kinds of goods and not their amounts.
    return (await client.next(cmsg.CNotifyGetItems)).get_items.length
  }
  expect([await open(700_001), await open(10_090)]).toEqual([1, 2])
})

test('whatever lies in the bag with a button to use it can be used', async () => {
  const { ITOGExpelMapItem, ITChangeNickname } = gameconf.ItemType
  // The one is used on maps, the other with a new name.
  const others = new Set([ITOGExpelMapItem, ITChangeNickname])
  // Names are gathered instead of failing at the first one, so a broken run lists every refused
  // item.
  const refused: string[] = []
  for (const { Id, Name, UseType, ItemType, EffectId } of rows('item', 'ItemConf')) {
    if (!UseType || others.has(ItemType)) continue
    server.console(`grant ${Id} 1`)
    // Some goods take effect as soon as they are granted and never lie in the bag, so there is
    // nothing to use.
    if (!player.state.items[Id]) continue
    const gift = rows('item', 'ChooseGiftItemEffectConf').find(each => each.Id === EffectId)
    // A gift with a choice wants exactly `ChooseCount` ids out of its own list, so the first ones
    // are chosen. For other items `params` stays undefined and `contents` gets an empty list.
    const params = gift?.ItemList.slice(0, gift.ChooseCount).map(each => each.Id)
    const request = { item_id: Id, count: 1, param: { params } }
    const { error_code } = await client.ask(cmsg.CReqUseItem, cmsg.CRespUseItem, request)
    if (error_code) refused.push(Name)
  }
  expect(refused).toEqual([])
})

test('chests of the gods bring new ones until the player has all of them', async () => {
  const [chest, count] = [700_004, 6]
  const rare = rows('heroes', 'HeroCardConf').filter(each => each.Rarity === gameconf.HeroRarityType.HRTSuperRare)
  // Counts only heroes owned for good, so a lent one would still be missing here.
  const owned = () => rare.filter(({ Id }) => player.state.heroes[Id]?.expire_time === 0).length
  server.console(`grant ${chest} ${count}`)
  const before = owned()
  await client.forget(cmsg.CNotifyGetItems)
  // All six are opened in one request. The draws may hit owned heroes or the same one twice, yet
  // six new ones must come out, so at least six have to be missing at the start.
  await client.ask(cmsg.CReqUseItem, cmsg.CRespUseItem, { item_id: chest, count })
  expect(owned()).toBe(before + count)
})

test('of several alike heroes one stays with his portrait, and the others turn into pieces', () => {
  const hero = rows('heroes', 'HeroCardConf').find(
    each => each.ComposeReqItem?.length && !each.HideInBook && !(each.Id in player.state.heroes),
  )!
  const pieces = () => player.state.items[heroPieces]?.count ?? 0
  const before = pieces()
  // Of three copies the first becomes the hero and the other two turn into pieces.
  server.console(`grant ${grantingItem(gameconf.ItemType.ITCardHero, hero.Id)} 3`)
  // The portrait comes once with the hero, not once per copy.
  expect(player.state.items[hero.AvatarHeadId!]!.count).toBe(1)
  // A spare copy is worth a tenth of the price for composing the hero: at a price of 500 it would
  // bring 50.
  const each = hero.ComposeReqItem![0]!.Count / 10
  expect(pieces()).toBe(before + 2 * each)
  // From here on the player has a privilege that adds a tenth to returned pieces.
  Object.assign(player.state.vip, { level: 5, active_time: 1 })
  server.console(`grant ${grantingItem(gameconf.ItemType.ITCardHero, hero.Id)} 1`)
  // The hero is owned already, so this single copy turns into pieces at once, now with the bonus.
  // With 50 a copy the sum is 100 + 55 = 155.
  expect(pieces()).toBe(before + 2 * each + each * 1.1)
})

test('every second god of a rarity brings the same, also one who cannot be composed', async () => {
  const { HRTSuperRare } = gameconf.HeroRarityType
  const rare = rows('heroes', 'HeroCardConf').filter(each => each.Rarity === HRTSuperRare && !each.HideInBook)
  await client.forget(cmsg.CNotifyGetItems)
  // Two copies each make sure that at least one is replaced, whether the hero was owned before or
  // not.
  for (const { Id } of rare) server.console(`grant ${grantingItem(gameconf.ItemType.ITCardHero, Id)} 2`)
  // Messages keep their order on the connection, so once this reply is here, the notices sent
  // before it have arrived too.
  await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  const replaced = client.all(cmsg.CNotifyGetItems).flatMap(each => each.replace_items)
  // The set folds equal ids together, so a single hero who brought another kind of item would make
  // it differ.
  expect(new Set(replaced.map(({ new_items: [instead] }) => instead!.Id))).toEqual(new Set([heroPieces]))
})

test('decks are built for the heroes whom the gods lend, as long as they do', async () => {
  const lent = rows('heroes', 'HeroCardConf').find(
    each => each.GodsTokenFree && !each.HideInBook && !(each.Id in player.state.heroes),
  )!
  const create = () => client.ask(cmsg.CReqCreateDeck, cmsg.CRespCreateDeck, { name: '借来的', hero_id: lent.Id })
  // The hero is neither owned nor lent yet, so no deck can be built for him.
  expect((await create()).error_code).toBe(10207)
  // This one item is all that changes between the two tries, so the loan alone makes the deck
  // possible.
  server.console('grant 10061 1')
  expect((await create()).error_code).toBe(0)
})

test('a deck has its new name for a while before the next one', async () => {
  // Not every deck has a hero, and the search skips those with a `hero_id` of 0.
  const deck = Object.values(player.state.decks).find(({ hero_id }) => hero_id)!
  const rename = (name: string) =>
    client.ask(cmsg.CReqChangeDeckName, cmsg.CRespChangeDeckName, { deck_id: deck.id, name })
  expect((await rename('一')).next_change_time).toBeGreaterThan(player.server.now)
  // The second name comes before `next_change_time`. It is refused, and the deck must keep the
  // first one.
  expect([(await rename('二')).error_code, deck.name]).toEqual([1008, '一'])
})

test('a deck or a name that cannot be is refused for its own reason', async () => {
  const { state } = player
  const [common] = Object.values(state.decks)
  const own = Object.values(state.decks).find(deck => deck.hero_id)!
  const owned = Object.keys(state.buildCards).map(Number)
  // Eight owned cards that suit the hero make a deck that is accepted, as the last part of the
  // test shows.
  const full = owned.filter(id => isFor(id, own.hero_id)).slice(0, 8)
  // Owned, but not for this hero, while `missing` is not owned at all. The two get different
  // answers.
  const stranger = owned.find(id => !isFor(id, own.hero_id))!
  const [card] = full
  const missing = rows('cards', 'BuildCardConf').find(each => !(each.Id in state.buildCards))!.Id
  const update = (cards: number[], hero_id = own.hero_id) =>
    client.ask(cmsg.CReqUpdateDeck, cmsg.CRespUpdateDeck, { deck_id: own.id, hero_id, cards })
  const rename = (deck_id: number, name: string) =>
    client.ask(cmsg.CReqChangeDeckName, cmsg.CRespChangeDeckName, { deck_id, name })
  const show = (deck_id: number) => client.ask(cmsg.CReqSetShowDeck, cmsg.CRespSetShowDeck, { deck_id })
  // The calls run one after the other, and their order matches the list of codes below. Nine cards
  // bring 10205 although one of them is not owned, so the size is checked before ownership, which
  // alone brings 10208.
  const answers = [
    await update(full, 0),
    await update([...full, missing]),
    await update([card!, card!]),
    await update([missing]),
    await update([stranger]),
    await rename(own.id, '长'.repeat(17)),
    await rename(own.id, '<b>'),
    await rename(own.id, ' '),
    await rename(common!.id, '名'),
    await show(0),
    await show(common!.id),
  ]
  expect(answers.map(each => each.error_code)).toEqual([
    10200, 10205, 10206, 10208, 10213, 10201, 10202, 10211, 10212, 10221, 10222,
  ])
  // The same eight cards pass with the right hero, so the first refusal was about the hero and not
  // the cards.
  expect((await update(full)).error_code).toBe(0)
  expect((await show(own.id)).error_code).toBe(0)
  // The refused tries above did not start the waiting time. The successful one just before did.
  expect((await show(own.id)).error_code).toBe(errors.tooOften)
})

test('a deck that is saved is played on the ladder, until its player chooses other cards there', async () => {
  const { state } = player
  const own = Object.values(state.decks).find(deck => deck.hero_id)!
  const { hero_id } = own
  const ladder = state.ladders[0]!
  const used = () => ladder.used_decks.find(each => each.hero_id === hero_id)!.cards
  const playable = Object.keys(state.buildCards).map(Number)
  // Three windows of eight cards, each moved on by one: places 0 to 7, 1 to 8 and 2 to 9. They
  // differ in one card from the next, and the hero needs ten playable cards for them.
  const [first, second, third] = [0, 1, 2].map(from => playable.filter(id => isFor(id, hero_id)).slice(from, from + 8))
  const save = (cards: number[]) =>
    client.ask(cmsg.CReqUpdateDeck, cmsg.CRespUpdateDeck, { deck_id: own.id, hero_id, cards })
  // The ladder starts with the same cards as the saved deck, in a list of its own, so a change
  // there must come from the save.
  ladder.used_decks = [new gamedef.LadderDeck({ hero_id, cards: [...own.cards] })]
  await save(first!)
  expect(used()).toEqual(first)
  // Now the ladder differs from the saved deck, which holds `first`. Saving `second` must leave
  // the player's choice alone.
  ladder.used_decks = [new gamedef.LadderDeck({ hero_id, cards: third! })]
  await save(second!)
  expect(used()).toEqual(third)
})

test('refining moves free attributes a little, and every tenth time one surely rises', async () => {
  const hero = Object.values(player.state.heroes)[0]!
  const [daily] = rows('quest', 'QuestConditionConf').filter(each => each.Param?.includes(10_017))
  player.state.quests[daily!.QuestId] = new gamedef.QuestData({ progress: [{ id: daily!.ConditionId }] })
  server.console('grant 10017 99')
  server.console(`grant ${heroPieces} 9999`)
  server.console('grant 100099 99999')
  for (let times = 1; times <= 30; times++) {
    const request = { hero_id: hero.hero_id, lock_stats: [0], save: false }
    const { stats, error_code } = await client.ask(cmsg.CReqRefineHeroCard, cmsg.CRespRefineHeroCard, request)
    expect(error_code).toBe(0)
    // Attribute 0 is locked, so the result has no entry for it.
    expect(stats[0]).toBeUndefined()
    // At rounds 10, 20 and 30 the best change must be exactly 1. In the other rounds nothing is
    // asked of the size.
    if (times % 10 === 0) expect(Math.max(...Object.values(stats))).toBe(1)
    // Read before the result is kept or dropped, as `hero` is the live object and changes with the
    // save.
    const { strength, speed } = hero
    // Even rounds keep the result and odd ones drop it, so the sure rises of rounds 10, 20 and 30
    // are all kept.
    const save = times % 2 === 0
    await client.ask(cmsg.CReqRefineHeroSave, cmsg.CRespRefineHeroSave, { hero_id: hero.hero_id, save })
    // Strength is the locked attribute and must stay. Speed is attribute 2: from 10 with a change
    // of 1 it goes to 11 when kept and stays at 10 when dropped.
    expect([hero.strength, hero.speed]).toEqual([strength, speed + (save ? stats[2]! : 0)])
  }
})

test('a lent hero who is bought keeps what the player made of him, and a lent title may stay for good', () => {
  const hero_id = rows('heroes', 'HeroCardConf').find(each => !each.HideInBook && !(each.Id in player.state.heroes))!.Id
  const made = { strength: 9, skin_id: 5, refine: new gamedef.HeroCard.Refine({ total_times: 7 }) }
  // The loan still runs, so the grant below meets an existing hero and must only lift his end, not
  // replace him with a fresh one.
  player.state.heroes[hero_id] = new gamedef.HeroCard({ hero_id, expire_time: server.game.now + 60, ...made })
  const title = rows('item', 'ItemConf').find(each => each.ItemType === gameconf.ItemType.ITTitle)!
  const id = title.EffectId!
  player.state.titles[id] = new gamedef.Title({ id, expire_time: server.game.now + 60 })
  server.console(`grant ${grantingItem(gameconf.ItemType.ITCardHero, hero_id)} 1`)
  server.console(`grant ${title.Id} 1`)
  expect(player.state.heroes[hero_id]).toMatchObject({ hero_id, expire_time: 0, ...made })
  expect(player.state.titles[id]!.expire_time).toBe(title.ExpireType ? expect.any(Number) : 0)
})

test('what was lent is taken off and leaves every deck when its time is over', async () => {
  const { state } = player
  const [kept, lent] = Object.keys(state.buildCards).map(Number)
  const [own, other] = Object.keys(state.heroes).map(Number)
  const [deck] = Object.values(state.decks)
  // A single deck with both cards is left, so the notice about decks can be compared as a whole.
  state.decks = { 1: Object.assign(deck!, { id: 1, cards: [kept!, lent!] }) }
  // Made anew on each call, so the ladder and the competition do not share deck objects.
  const used_decks = () => [own!, other!].map(hero_id => new gamedef.LadderDeck({ hero_id, cards: [lent!, kept!] }))
  state.ladders = [Object.assign(state.ladders.at(-1)!, { used_decks: used_decks() })]
  state.competition = new gamedef.CompetitionData({ id: 1, used_decks: used_decks() })
  const border = rows('item', 'ItemConf').find(each => each.ItemType === gameconf.ItemType.ITAvatarBorder)!.Id
  state.items[border] = new gamedef.Item({ item_id: border, count: 1, in_use: true })
  state.titles[3] = new gamedef.Title({ id: 3 })
  // Remembered before it is replaced, as this border must come back when the lent one is gone.
  const usual = state.user.avatar_data!.head_border_item_id
  Object.assign(state.user, { title_id: 3, avatar_data: new gamedef.AvatarData({ head_border_item_id: border }) })

  client.heard.length = 0
  for (const each of [state.buildCards[lent!]!, state.heroes[other!]!, state.items[border]!, state.titles[3]!]) {
    // An end that has just passed is enough. No request follows, so the server has to notice it in
    // its own tick.
    each.expire_time = server.game.now - 1
  }
  await client.next(cmsg.CNotifyDeleteTitle)
  // The deck of the lent hero goes as a whole, while that of the owned hero stays and loses only
  // the lent card.
  const left = [{ hero_id: own, cards: [kept] }]
  expect((await client.next(cmsg.CNotifyUpdateDeck)).decks).toMatchObject([{ id: 1, cards: [kept] }])
  expect((await client.next(cmsg.CNotifyUpdateLadderData)).ladder_data!.used_decks).toMatchObject(left)
  expect((await client.next(cmsg.CNotifyUpdateCompetitionData)).data[0]!.used_decks).toMatchObject(left)
  // More than one of these notices may come, and the last one shows the final state.
  const { user_info } = client.all(cmsg.CNotifyUpdateUserBaseInfo).at(-1)!
  expect(user_info).toMatchObject({ title_id: 0, avatar_data: { head_border_item_id: usual } })
})
