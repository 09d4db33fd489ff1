/*
 * Plays the workshop from the outside: a started world, a server that says what the test tells it,
 * taps and typed text on one side, and windows, texts and sent requests on the other.
 * `WorkShopDataMgr.instance` outlives a single test, so it has to be cleared before a world
 * starts. `enter` does this, fixes the clock and gives all opening answers; tests that watch the
 * opening itself call `startWorkshop` and clear the shop on their own. `design` builds on `enter`
 * and opens the design page of one god. Delays and repeats run only as far as `world.advance` lets
 * them, which is why many steps end with it.
 */
import { expect, test } from 'vitest'
import { EcaType, HeroSpellType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { input } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { client, cmsg, gamedef } from '#schema/messages'
import { startWorkshop } from '#test/battles/scenes'
import { clock, logIn } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { WorkShopConfMgr } from './data/WorkShopConfMgr'
import { WorkShopDataMgr } from './data/WorkShopDataMgr'
import type { HeroVoteWin } from './vote/HeroVoteWin'

const { BASE_DATA, HERO_DESIGN, HERO_VOTE } = cmsg.CReqWorkshopUserData.DataType
const { PERMISSION_STATUS_DESIGN } = gamedef.WorkshopPermissionStatus
const { Status } = gamedef.UserWorkshopHeroDesignInfo
const loki = 22
/**
 * The activity id is the part that later tests change: 6 in place of 5 means that a new activity
 * has begun.
 */
const base_info = { activity_id: 5, permission_status: PERMISSION_STATUS_DESIGN, design_score: 900, score: 7 }
const shop = WorkShopDataMgr.instance

type Started = Awaited<ReturnType<typeof startWorkshop>>

/** The server answers what the workshop asks when it opens. */
function answerData({ server, world }: Started): void {
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: BASE_DATA, base_info })
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_DESIGN })
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_VOTE })
  world.advance(0.6)
}

async function enter(): Promise<Started> {
  clock('2026-12-01 12:00:00')
  // The login already asks for data, so the shop must be empty before the world starts, or what an
  // earlier test left would pass for known.
  shop.clear()
  const started = await startWorkshop()
  answerData(started)
  return started
}

/**
 * Gives the data types in the order in which they were asked for. Other messages map to an empty
 * array, which `flatMap` drops.
 */
const asked = ({ server }: Started) =>
  server.sent.flatMap(({ name, message }) =>
    name === 'CReqWorkshopUserData' ? (message as cmsg.CReqWorkshopUserData).data_type : [],
  )

test('the tree of parts keeps the order of its table', async () => {
  await enter()
  // The path runs from the part up to its root, the part itself first. With `false` it starts at
  // the parent.
  expect(WorkShopConfMgr.getParentOptionIds(3010101)).toEqual([3010101, 30101, 301, 3])
  expect(WorkShopConfMgr.getParentOptionIds(3010101, false)).toEqual([30101, 301, 3])
  // 3020109 comes before 3020101, so children must not be sorted by id. A part without children
  // gives undefined, not an empty list.
  expect([2, 3, 30201, 20501].map(id => WorkShopConfMgr.getChildOptionIds(id))).toEqual([
    [201, 202, 203, 204, 205],
    [301, 302, 303, 304, 306],
    [3020109, 3020101, 3020102],
    undefined,
  ])
})

/**
 * Writes `{ 1: 2, 5: 3 }` as the list of id and value pairs that a part holds. Object keys are
 * strings, hence `Number(id)`; whole-number keys come out in ascending order however they are
 * written.
 */
const part = (ecaType: EcaType, optionId: number, values: Record<number, number> = {}) =>
  new client.WorkShopECAItemData({
    ecaType,
    optionId,
    params: Object.entries(values).map(([id, value]) => ({ id: Number(id), value })),
  })

// In the first row the 3 of parameter 5 turns up as the number of targets. The sentence that ends
// in a colon leaves room for a child action, which is not part of it. The last two rows must read
// as empty text rather than throw.
test.each([
  [part(EcaType.Action, 3010101, { 1: 2, 5: 3, 6: 0 }), '对任意 3个目标，造成设定数值点物理伤害'],
  [part(EcaType.Action, 3010403, { 8: 10 }), '使你本次造成的伤害增加一半'],
  [
    part(EcaType.Action, 3060221, { 23: 3010102 }),
    '选择一名其他目标各展示一张公共牌，若你的点数不比其小，则可执行以下动作：',
  ],
  [part(EcaType.Condition, 20501), ''],
  [part(EcaType.Action, 999), ''],
])('a part reads as its sentence', async (data, sentence) => {
  await enter()
  expect(WorkShopConfMgr.getEcaDesc(data, true)).toBe(sentence)
})

test('the workshop asks for what it lacks, again after a failure, and the second time for nothing', async () => {
  shop.clear()
  // The login has asked for the first part already, and has no answer yet.
  const started = await startWorkshop()
  const { server, world } = started
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: BASE_DATA, base_info })
  // An answer that carries just an error code counts against the question that is open, here the
  // one for HERO_DESIGN.
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { error_code: 1000 })
  world.advance(0.9)
  // BASE_DATA stands there twice, once from the login and once from the opening workshop. After
  // 0.9 seconds the failed question has not been repeated and the window is not open yet.
  expect([asked(started), world.find('workShopWin')]).toEqual([[BASE_DATA, BASE_DATA, HERO_DESIGN], null])
  world.advance(0.2)
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_DESIGN })
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_VOTE })
  world.advance(0.1)
  // The first two entries are the BASE_DATA requests. The repeated HERO_DESIGN came when 1.1
  // seconds had passed in all, and HERO_VOTE was asked for only after its answer.
  expect(asked(started).slice(2)).toEqual([HERO_DESIGN, HERO_DESIGN, HERO_VOTE])
  expect(world.find('workShopWin')).not.toBeNull()
})

test('what was asked for on a lost line is asked for again', async () => {
  shop.clear()
  const started = await startWorkshop()
  started.server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: BASE_DATA, base_info })
  // No time is advanced after this, so the second request must come from the reconnect itself and
  // not from the delayed repeat that follows a failure.
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  expect(asked(started).slice(2)).toEqual([HERO_DESIGN, HERO_DESIGN])
})

test('a design that is refused while it is looked at gives way to the story', async () => {
  const { server, world } = await enter()
  const toldStatus = (status: number) => {
    server.tell(ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEHERODESIGNSTATUS, { hero_id: loki, status })
    world.advance(0.1)
  }
  // The design has to be submitted before the card is tapped, since the page that opens depends on
  // that status.
  toldStatus(Status.STATUS_SUBMITTED)
  world.tap('workShopWin/card_1')
  world.advance(0.6)
  world.tap('heroDesignInfoWin/preview')
  const isDesignShown = () => world.find('heroDesignInfoWin/design') !== null
  // Taken before the refusal, so that the false at the end shows a change and not a design that
  // never appeared.
  const before = isDesignShown()
  toldStatus(Status.STATUS_AUDIT_FAILED)
  expect([before, isDesignShown()]).toEqual([true, false])
  expect(world.texts()).toContain('洛基的设计未通过审核，可以修改后重新提交')
})

test('who looks at a design reads what its designer says of the skill, as it was written', async () => {
  const { server, world } = await enter()
  // The intro holds tags and punctuation on purpose: the page must give it back character by
  // character.
  const spell = { spell_id: 50_000_010, name: '影火', desc: '造成伤害', intro: '<b>不暖</b>，也不熄。' }
  const design = { design_id: 1, hero_base_data: { hero_id: loki }, spell_ids: [spell.spell_id], spells: [spell] }
  // The window is opened with a hero id and a design id only, so the list that holds the design
  // must have arrived before.
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, { hero_infos: [design] })
  WinMgr.showWin(WinMgr.HeroVotingInfo, WinMgr.None, loki, design.design_id)
  world.advance(0.5)
  expect(world.texts('heroVotingInfoWin/skills').join()).toContain(spell.intro)
})

test('whoever tried a design comes back to it, once', async () => {
  shop.clear()
  const started = await startWorkshop()
  const { world } = started
  // Set before the answers come, because the way back is taken while the workshop opens. It must
  // be null afterwards, or the next opening would lead to the design once more.
  TableDataMgr.instance.lastGameData = { modeId: 3, designId: 4, heroId: loki }
  answerData(started)
  expect([world.find('heroVotingInfoWin') !== null, TableDataMgr.instance.lastGameData]).toEqual([true, null])
})

test('a trial that is refused, or lost with the line, leaves the next game one like any other', async () => {
  const { server } = await enter()
  // Sets a trial anew before each message, as the message before may have cleared it.
  const after = (tell: () => void) => {
    TableDataMgr.instance.lastGameData = { modeId: 3, designId: 4, heroId: loki }
    tell()
    return TableDataMgr.instance.lastGameData
  }
  expect(after(() => server.tell(ProtoBufId.CMSG_CRESPWORKSHOPHEROTRIAL, { error_code: 1010 }))).toBeNull()
  // A reconnect that names a table means that the trial goes on, so its data must stay. The next
  // one names none, and the data must go.
  expect(after(() => server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, { table_id: 1, mode_id: 3 }))).not.toBeNull()
  expect(after(() => server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO))).toBeNull()
})

test('more than four gods can be paged through', async () => {
  const { world } = await enter()
  const arrows = () => ['prev', 'next'].map(name => world.find(`workShopWin/${name}`) !== null)
  // Holds the state before the first tap, so three taps give four entries. After two taps on
  // `next` that arrow is gone, and one tap on `prev` brings it back.
  const seen = [arrows()]
  for (const arrow of ['next', 'next', 'prev']) {
    world.tap(`workShopWin/${arrow}`)
    world.advance(0.3)
    seen.push(arrows())
  }
  expect(seen).toEqual([
    [false, true],
    [true, true],
    [true, false],
    [true, true],
  ])
})

async function design() {
  const started = await enter()
  const { world, server } = started
  // The server's consent alone opens the design page; the test neither taps a card nor asks for
  // it.
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPDESIGNHERO, { hero_id: loki })
  world.advance(0.6)
  return started
}

// The rows fit a budget of 100 points, with 10 for each 攻击 and 2 for each 血量, 力量 or 智力. Typing 9
// for 攻击 costs 90, so the 10 points left pay for 5 of the 10 血量 wanted. 力量 stops at 15, and
// because 智力 shares that limit, 10 and 10 become 10 and 5. A typed minus sign is dropped, so -3
// counts as 3 and leaves 100 - 30 - 4 = 66.
test.each([
  ['力量 has a limit of its own', { 力量: 20 }, [0, 0, 15, 0, 0], 70],
  ['all three share it', { 力量: 10, 智力: 10 }, [0, 0, 10, 5, 0], 70],
  ['points run out', { 攻击: 9, 血量: 10 }, [9, 5, 0, 0, 0], 0],
  ['nothing is left', { 攻击: 10, 速度: 1 }, [10, 0, 0, 0, 0], 0],
  ['only whole numbers count', { 攻击: -3, 血量: 2 }, [3, 2, 0, 0, 0], 66],
])('attributes cost points: %s', async (_, typed, values, left) => {
  const { world } = await design()
  // The order of the entries matters: what is typed first takes its points first, and later
  // attributes get what is left.
  for (const [name, number] of Object.entries(typed)) world.type(`heroDesignWin/${name}/number`, String(number))
  const { atk, hp, strength, intellect, speed } = shop.getDesignHeroData(loki).hero_base_data
  expect([atk, hp, strength, intellect, speed]).toEqual(values)
  expect(world.texts('heroDesignWin/points')).toEqual([`总点数：${left}`])
})

test('every tap on an attribute counts, however fast', async () => {
  const { world } = await design()
  // No time passes between the taps, so none may be swallowed or merged: 3 up and 1 down give 2.
  for (const button of ['plus', 'plus', 'plus', 'minus']) world.tap(`heroDesignWin/血量/${button}`)
  // The object is changed in place, so this one reference also sees the values that come later.
  const { hero_base_data } = shop.getDesignHeroData(loki)
  expect(hero_base_data.hp).toBe(2)
  const { x, y } = world.need('heroDesignWin/血量/plus').toWorld(0, 0)
  // Pressing and letting go are sent separately here to hold the button down. In 0.62 seconds the
  // value climbs by three steps, from 2 to 5.
  input.down(x, y)
  world.advance(0.62)
  expect(hero_base_data.hp).toBe(5)
  input.up(x, y)
  world.advance(1)
  expect(hero_base_data.hp, 'letting go adds nothing').toBe(5)
})

/** All points. */
function spend(world: Started['world']): void {
  // At 10, 2 and 2 points each this costs 50 + 20 + 30 = 100. Unspent points would be one more
  // thing that could keep a design from being ready.
  const values = { 攻击: 5, 血量: 10, 智力: 15 }
  for (const [name, number] of Object.entries(values)) world.type(`heroDesignWin/${name}/number`, String(number))
}

test('a skill is written part by part, and sent when nothing is missing', async () => {
  const started = await design()
  const { world, server } = started
  spend(world)
  world.tap('heroDesignWin/btnNext')
  // Later edits reach this same object, so the test can both read and fill the skill through it.
  const spell = shop.getDesignHeroSpell(loki, 0)
  const isReady = () => shop.getHeroDesignCanSubmit(loki)
  world.type('heroDesignWin/nameBox', '影火')
  expect(world.texts('heroDesignWin/row1'), 'what most skills say').toContain('无需条件')
  // The last argument is the option under which the part is put; 0 makes it the skill's own
  // action.
  GameCore.emit(GameCore.ADD_ECA, 3060219, EcaType.Action, 0)
  spell.ecaData.action!.params[0]!.value = 1
  expect(isReady()).toBe(false)
  GameCore.emit(GameCore.ADD_ECA, 3010102, EcaType.Action, 3060219)
  spell.ecaData.child_action!.params[0]!.value = 2
  // Adding the child also writes its option id into the parent's second parameter. Both must
  // agree: deleting the child's row sets the parameter back to 0, and the design is no longer
  // ready.
  expect([isReady(), spell.ecaData.action!.params[1]!.value]).toEqual([true, 3010102])
  world.advance(0.1)
  world.tap('heroDesignWin/row3/deleteNode')
  expect([isReady(), spell.ecaData.action!.params[1]!.value]).toEqual([false, 0])
  GameCore.emit(GameCore.ADD_ECA, 3010102, EcaType.Action, 3060219)
  spell.ecaData.child_action!.params[0]!.value = 2
  // Values written straight into the data change nothing on the page until this event announces
  // them.
  GameCore.emit(GameCore.UPDATE_ECA_PARAM, spell.ecaData.child_action!)
  // The first round says no and must send nothing; the second submits. The tap after the loop must
  // not add another request, so exactly one is expected.
  for (const answer of ['cancel', 'ok']) {
    world.tap('heroDesignWin/finishBtn')
    world.advance(0.3)
    world.tap(`confirmWin/${answer}`)
    world.advance(0.3)
  }
  world.tap('heroDesignWin/finishBtn')
  const saved = server.sent.filter(({ name }) => name === 'CReqWorkshopSaveHeroDesignData')
  const [{ message }] = saved as unknown as [{ message: cmsg.CReqWorkshopSaveHeroDesignData }]
  // The description is the skill's name, a bar, its number and the sentence of the action, with
  // the child's sentence running on after the colon.
  expect([saved.length, message.is_submit, message.spell_desc]).toEqual([
    1,
    true,
    ['影火|1：进行1次判定，若为红桃，你可执行以下动作：对全部目标，造成2点物理伤害'],
  ])
  // The parts travel as encoded bytes, so decoding them must give back the very tree that was
  // edited.
  expect(client.WorkShopECAData.decode(message.design_info!.spells[0]!.eca_data)).toEqual(spell.ecaData)
})

test('a skill that its user starts himself has no event', async () => {
  const { world } = await design()
  const spell = shop.getDesignHeroSpell(loki, 0)
  spell.client_spell_type = HeroSpellType.Trigger
  // The event is put in before the skill page is shown, so there is a slot that the change of type
  // can take away.
  spell.ecaData.event = part(EcaType.Event, 10301)
  spend(world)
  world.tap('heroDesignWin/btnNext')
  expect(world.find('heroDesignWin/row0')).not.toBeNull()
  world.tap('heroDesignWin/spellTypeBox')
  world.tap('heroDesignWin/row_0')
  // Hiding the slot is not enough. The event must also leave the data, or it would be saved with a
  // skill that has no use for it.
  expect([world.find('heroDesignWin/row0/slot'), spell.ecaData.event]).toEqual([null, null])
})

test('an unfinished design stays on the device, and is nobody else’s', async () => {
  const { server } = await design()
  shop.getDesignHeroData(loki).hero_base_data.atk = 4
  shop.keepDraft(loki)
  // The server's record names no attack value, so a 4 can only come from the draft on the device.
  const record = { hero_base_data: { hero_id: loki }, status: Status.STATUS_NONE }
  const logInAgain = (user_id: number) => {
    // Clearing the shop first makes sure that nothing is carried over in memory from one user to
    // the next.
    shop.clear()
    logIn({ user: { user_id } })
    server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_DESIGN, hero_design_infos: [record] })
    return shop.getDesignHeroData(loki).hero_base_data.atk
  }
  // The draft belongs to user 7, who gets his 4 back. User 8 has the same hero and the same
  // record, but starts at 0.
  expect([logInAgain(7), logInAgain(8)]).toEqual([4, 0])
})

test('after a lost line the designer goes on where he was, unless his design was handed in', async () => {
  const { world, server } = await design()
  // Sends the designs again, as happens after a reconnect, and thereby replaces what the shop knew
  // of them.
  const tellAgain = (status: number) => {
    const hero_design_infos = [{ hero_base_data: { hero_id: loki }, status }]
    server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_DESIGN, hero_design_infos })
    world.advance(0.5)
  }
  spend(world)
  world.tap('heroDesignWin/btnNext')
  GameCore.emit(GameCore.ADD_ECA, 3010102, EcaType.Action, 0)
  const points = 6
  // This window gets the action as it is now, and the next line has the server tell the designs
  // again. The value picked afterwards must still reach the design that is current then.
  WinMgr.showWin(WinMgr.SelectParam, WinMgr.None, points, shop.getDesignHeroSpell(loki, 0).ecaData.action!)
  tellAgain(Status.STATUS_NONE)
  world.tap('selectParamWin/paramItem')
  world.advance(0.5)
  expect(shop.getSpellEcaDesc(shop.getDesignHeroSpell(loki, 0))).toBe('对全部目标，造成9点物理伤害')
  tellAgain(Status.STATUS_SUBMITTED)
  // A design that has been handed in can no longer be edited, so its page must close.
  expect(world.find('heroDesignWin')).toBeNull()
})

test.each([
  ['designed', () => WinMgr.showWin(WinMgr.AddEca, WinMgr.None, EcaType.Action)],
  [
    'looked at',
    () => {
      WinMgr.showWin(WinMgr.HeroVotingInfo, WinMgr.Hide, loki, 1)
      // A second window lies on top of the first, so going back to the workshop has to clear more
      // than one.
      WinMgr.showWin(WinMgr.VoteScore, WinMgr.None, loki, 5, 1)
    },
  ],
])('a new activity ends what was %s in the last one, and says so once', async (_, open) => {
  const { world, server } = await design()
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, {
    hero_infos: [{ design_id: 1, hero_base_data: { hero_id: loki } }],
  })
  open()
  world.advance(0.6)
  // Everything but the id stays the same, so the id alone must be enough to end the activity.
  const workshop_info = { ...base_info, activity_id: base_info.activity_id + 1 }
  server.tell(ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEBASEINFO, { workshop_info })
  world.advance(0.6)
  expect(WinMgr.lastPopupName).toBe(WinMgr.WorkshopWin)
  // Several open windows could each report the end, but the player must read it only once.
  expect(world.texts().filter(text => text === '本期活动已经结束')).toHaveLength(1)
})

test('votes are shared by the designs of a god, and asked for again after more than three seconds', async () => {
  const now = clock('2026-12-01 12:00:00')
  const { server } = await enter()
  const entry = (design_id: number, score: number) => ({ design_id, score, hero_base_data: { hero_id: loki } })
  server.tell(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, { hero_infos: [entry(1, 5), entry(2, 9), entry(3, 5)] })
  // The highest score comes first. Designs 1 and 3 both have 5 and keep the order in which the
  // server named them.
  expect(shop.heroVoteList.map(each => each.design_id)).toEqual([2, 1, 3])
  expect(shop.getVoteHeroTotalScore(loki)).toBe(19)
  // Reading `voteListIsDirty` has an effect: when it says true, it also starts the wait anew.
  // Asked at second 10 it is true, and at once false. At 13 exactly three seconds have passed,
  // which is not enough; at 14 it is true again.
  const times = [10, 10, 13, 14].map(seconds => {
    GameCore.serverTimeStamp = now + seconds
    return shop.voteListIsDirty
  })
  expect(times).toEqual([true, false, false, true])
})

test('a hall full of designs opens with the first of them; the others have the newest votes when they are reached', async () => {
  const { world, server } = await enter()
  const tell = (more: number) => {
    // Scores fall by one from design to design. Number 300 has 1000 - 299 = 701 at first and 706
    // after the second telling, when `more` is 5.
    const hero_infos = [...Array(300).keys()].map(i => ({
      design_id: i + 1,
      score: 1000 - i + more,
      hero_base_data: { hero_id: loki },
    }))
    server.tell(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, { hero_infos })
    world.advance(0.3)
  }
  tell(0)
  const { ctrl } = WinMgr.showWin(WinMgr.HeroVote, WinMgr.None) as HeroVoteWin
  world.advance(0.5)
  tell(5)
  // Items are made only as they are needed, so after both tellings far fewer than 300 may exist.
  expect(ctrl.items.length).toBeLessThan(30)
  ctrl.scrollToBottom()
  world.advance(0.3)
  expect(world.texts('heroVoteWin').some(text => text.includes('706'))).toBe(true)
})

test('an approved design stays on its page, first as a card in review, then among the votes', async () => {
  const { world, server } = await enter()
  const hero_base_data = { hero_id: loki, atk: 5, hp: 10 }
  const status = (status: number) => {
    server.tell(ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEHERODESIGNSTATUS, { hero_id: loki, status })
    world.advance(0.1)
  }
  const vote = (hero_infos: object[]) => server.tell(ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST, { hero_infos })
  status(Status.STATUS_SUBMITTED)
  world.tap('workShopWin/tab_2')
  // Opening the tab calls for the list of votes. Answering it with an empty list settles that
  // before the requests are counted.
  vote([])
  // Hides the outer `asked` within this test and counts the requests for the hero list instead.
  const asked = () => server.sent.filter(({ name }) => name === 'CReqWorkshopHeroList').length
  const before = asked()
  status(Status.STATUS_AUDIT_SUCCESS)
  // The approval itself must cause exactly one new request. Until its answer names the design, the
  // card says that it is under review.
  expect([asked() - before, world.texts('workShopWin/card_0').includes('系统审核中')]).toEqual([1, true])
  // The design now arrives in the list under the player's own id. The card can offer a trial, and
  // the god is no longer counted as newly approved.
  vote([{ design_id: 9, user_id: GameCore.myUserData.userId, spell_ids: [1], hero_base_data }])
  world.advance(1.5)
  expect([world.texts('workShopWin/card_0').includes('试玩'), shop.newlyApproved.size]).toEqual([true, 0])
})

test('what keeps a design from being finished stands beside the button, and a skill can be taken away again', async () => {
  const { world } = await design()
  spend(world)
  world.tap('heroDesignWin/btnNext')
  // Read right after each step, mostly without advancing time, so the hint must follow a change at
  // once.
  const lack = () => world.texts('heroDesignWin/lack')
  const seen = [lack()]
  world.type('heroDesignWin/nameBox', '影 火')
  seen.push(lack())
  world.type('heroDesignWin/nameBox', '影火')
  GameCore.emit(GameCore.ADD_ECA, 3020209, EcaType.Action, 0)
  seen.push(lack())
  shop.getDesignHeroSpell(loki, 0).client_spell_type = HeroSpellType.ActiveLimit
  const action = shop.getDesignHeroSpell(loki, 0).ecaData.action!
  // The type was set directly in the data. This event makes the page look at the skill again, and
  // the complaint about the type gives way to the option that is still missing.
  GameCore.emit(GameCore.UPDATE_ECA_PARAM, action)
  seen.push(lack())
  action.params[0]!.value = 9
  GameCore.emit(GameCore.UPDATE_ECA_PARAM, action)
  seen.push(lack())
  // A new, empty skill brings its own complaint under its own number. Once it is removed the
  // design is complete again.
  world.tap('heroDesignWin/addSpellNode')
  seen.push(lack())
  world.advance(0.1)
  world.tap('heroDesignWin/remove')
  seen.push(lack())
  expect(seen).toEqual([
    ['技能一：\n还缺名称、动作'],
    ['技能一：\n名称不能有空格或特殊字符'],
    ['技能一：\n限定技才能设置生命值。'],
    ['技能一：\n还缺金色选项'],
    [],
    ['技能二：\n还缺名称、动作'],
    [],
  ])
  expect(shop.getHeroDesignCanSubmit(loki)).toBe(true)
})

test('what was approved while the line was broken is news all the same', async () => {
  const { server } = await enter()
  const tell = (status: number) => {
    const hero_design_infos = [{ hero_base_data: { hero_id: loki }, status }]
    server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_DESIGN, hero_design_infos })
    server.tell(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, { data_type: HERO_VOTE })
  }
  tell(Status.STATUS_SUBMITTED)
  // Forgets the requests so far, so that only those after the break are looked at.
  server.sent.length = 0
  GameCore.clearWhenLogout()
  shop.catchUp()
  // No status notice is told in this test. The approval must be found by comparing this answer
  // with the submitted status known from before the break.
  tell(Status.STATUS_AUDIT_SUCCESS)
  expect(server.sent.map(({ name }) => name).slice(-1)).toEqual(['CReqWorkshopHeroList'])
  expect([...shop.newlyApproved]).toEqual([loki])
})
