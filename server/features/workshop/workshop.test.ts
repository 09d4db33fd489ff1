/*
 * Plays the workshop through real client connections against a server started anew for every test:
 * a design is opened, handed in, reviewed, listed, voted on and tried in battle. start() has to
 * come before submit(), because saving finds a design only for a hero that was opened. Further
 * tests cover refusals, the choice of opponents in a trial and the change of year, which runs on a
 * second server with a clock of its own.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { HeroSpellType } from '#common/GameEnum'
import { cmsg, gamedef, type Init, logicmsg, client as rule } from '#schema/messages'
import { type Sentence, written } from '#server/battle/spells/designed/written'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { activityOf } from './activity'
import { publish } from './designs'

const { STATUS_SUBMITTED, STATUS_AUDIT_SUCCESS } = gamedef.UserWorkshopHeroDesignInfo.Status
const { Active } = HeroSpellType
/**
 * The activity must offer this hero in its DesignHeroList, or start() gets badRequest.
 */
const loki = 22
const duel = 3

let server: RunningServer
let designer: TestClient
beforeEach(async () => {
  // Review waits 30 seconds times the pace, so 0.3 seconds here.
  server = await startTestServer({ pace: 0.01, seed: 5 })
  // start() succeeds below without twenty wins, so this account has to be one that isVeteran
  // accepts.
  designer = await TestClient.login(server.port, '13700000001')
})
afterEach(() => server.close())

/**
 * These fit the points that a design may spend. With atk 9 in place of 5 they no longer do, as the
 * table of refusals shows.
 */
const values = { hero_id: loki, atk: 5, hp: 10, strength: 3, intellect: 8, speed: 4 }
const blast: Sentence = { type: Active, action: [3010102, { 6: 3 }] }

function designOf(hero_base_data: Init<gamedef.WorkshopHeroBaseData>, sentence: Sentence, name = '影火') {
  const skill = written(sentence)
  const eca_data = rule.WorkShopECAData.encode(skill.rule)
  // The line breaks and the direction mark in the intro are there on purpose: the list must give
  // them back as a single space.
  return {
    hero_base_data,
    spells: [{ name, client_spell_type: skill.type, eca_data, intro: '不暖，\n\n\u202e也不熄。' }],
  }
}

const start = () => designer.ask(cmsg.CReqWorkshopDesignHero, cmsg.CRespWorkshopDesignHero, { hero_id: loki })
/**
 * is_submit makes the server check the design. A mere save would store it without asking
 * refusalOf.
 */
const submit = (design_info: Init<gamedef.UserWorkshopHeroDesignInfo>) =>
  designer.ask(cmsg.CReqWorkshopSaveHeroDesignData, cmsg.CRespWorkshopSaveHeroDesignData, {
    design_info,
    is_submit: true,
  })

test('who has not come as far as the workshop may look at designs, not vote on them', async () => {
  const newcomer = await TestClient.login(server.port, '15000000001')
  const { hero_infos } = await newcomer.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)
  // join() publishes samples when there are no designs, so the list has a first entry although
  // nobody here has designed anything.
  const { design_id, score } = hero_infos[0]!
  const vote = { design_id, score: 100, activity_id: activityOf(server.game).Id }
  const { error_code } = await newcomer.ask(cmsg.CReqWorkshopHeroVote, cmsg.CRespWorkshopHeroVote, vote)
  expect(error_code).toBe(errors.levelTooLow)
  // The error code alone would not show that the score stayed as it was.
  const after = await newcomer.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)
  expect(after.hero_infos[0]!.score).toBe(score)
})

test('a design is reviewed, voted for by somebody else, and played as it was written', async () => {
  expect((await start()).error_code).toBe(0)
  expect((await submit(designOf(values, blast))).error_code).toBe(0)
  const statuses = [await designer.next(cmsg.CNotifyWorkshopUpdateHeroDesignStatus)]
  // The first status answers the submission at once, the second comes only from a later tick,
  // hence the longer wait.
  statuses.push(await designer.next(cmsg.CNotifyWorkshopUpdateHeroDesignStatus, 20_000))
  expect(statuses.map(({ status }) => status)).toEqual([STATUS_SUBMITTED, STATUS_AUDIT_SUCCESS])

  const voter = await TestClient.login(server.port, '13700000002')
  // The samples are in this list too, so the design is found by its author.
  const list = async () =>
    (await voter.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)).hero_infos.find(
      each => each.user_id === designer.id,
    )!
  const { design_id, spell_ids, spells } = await list()
  // The request carried no desc: the server words it from the encoded rule, with the 3 of blast in
  // it.
  expect(spells[0]).toMatchObject({
    spell_id: spell_ids[0],
    name: '影火',
    desc: '对全部目标，造成3点物理伤害',
    intro: '不暖， 也不熄。',
  })
  const vote = (score: number) =>
    voter.ask(cmsg.CReqWorkshopHeroVote, cmsg.CRespWorkshopHeroVote, {
      design_id,
      score,
      activity_id: activityOf(server.game).Id,
    })
  // Of 100 points the first vote leaves 30, so 31 is refused as a whole and the score below stays
  // at 70. The array awaits its entries in order, which the result depends on.
  expect([(await vote(70)).error_code, (await vote(31)).error_code]).toEqual([0, errors.notEnoughScore])
  expect((await list()).score).toBe(70)

  const trial = { design_id, mode_id: duel, activity_id: activityOf(server.game).Id }
  expect((await voter.ask(cmsg.CReqWorkshopHeroTrial, cmsg.CRespWorkshopHeroTrial, trial)).error_code).toBe(0)
  // The first trial has already put the voter into a battle.
  expect((await voter.ask(cmsg.CReqWorkshopHeroTrial, cmsg.CRespWorkshopHeroTrial, trial)).error_code).toBe(
    errors.isPlaying,
  )
  await voter.next(cmsg.CNotifyTableStart)
  const me = voter.id
  const { battle } = battleOf(server.game.player(me)!)!.table
  const role = battle.roles.find(each => each.user_id === me)!
  // Hit points and attack are those of values. The last skill stands where fighterOf appends the
  // one for the main stat, after the designed ones.
  expect([role.hero, role.maxHp, role.base.attack, role.skills]).toEqual([loki, 10, 5, [...spell_ids, 200100]])
  await expect.poll(() => battle.turn === role && battle.phase, { timeout: 20_000 }).toBeTruthy()
  // From here on the voter sends no more moves, so his seat is handed over to let the battle reach
  // its end.
  await voter.ask(logicmsg.CReqChangePlayerState, logicmsg.CRespChangePlayerState, {
    state: logicmsg.PlayerState.PLAYER_STATE_TRUSTEESHIP,
  })
  await voter.next(cmsg.CNotifyTableLeave, 60_000)
})

test('whoever tries a design has a turn before others strike, and knows what they can do, however new they are', async () => {
  const [design] = (await designer.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)).hero_infos
  const publishOne = (sentence: Sentence) =>
    publish(server.game, designer.id, new gamedef.UserWorkshopHeroDesignInfo(designOf(values, sentence)))
  // publish() goes past the review. With 99 designs that strike at the start of battle beside 99
  // that wait, an opponent drawn without the waits() filter would often be a wrong one.
  for (let i = 0; i < 99; i++) publishOne({ ...blast, type: HeroSpellType.Lock, event: 10101 })
  for (let i = 0; i < 99; i++) publishOne(blast)
  const trial = { design_id: design!.design_id, mode_id: duel, activity_id: activityOf(server.game).Id }
  await designer.ask(cmsg.CReqWorkshopHeroTrial, cmsg.CRespWorkshopHeroTrial, trial)
  await designer.next(cmsg.CNotifyTableStart)
  // The list fetched above is older than the 198 new designs, so the foe's skill is found only if
  // the trial sent the list again before the battle.
  const known = designer
    .all(cmsg.CRespWorkshopHeroList)
    .at(-1)
    ?.hero_infos.flatMap(({ spells }) => spells)
  const { battle } = battleOf(server.game.player(designer.id)!)!.table
  const foe = battle.roles.find(each => each.user_id !== designer.id)!
  expect(known?.find(({ spell_id }) => spell_id === foe.skills[0])?.client_spell_type).toBe(Active)
})

// The designs are built while the tests are collected, before beforeEach has started a server, so
// designOf must not need one.
test.each<[string, Init<gamedef.UserWorkshopHeroDesignInfo>, number]>([
  ['more points than there are', designOf({ ...values, atk: 9 }, blast), errors.tooManyPoints],
  ['no hit points', designOf({ ...values, hp: 0 }, blast), errors.tooManyPoints],
  ['a name with markup', designOf(values, blast, '<b>'), errors.badSkill],
  ['a value that nobody is offered', designOf(values, { type: Active, action: [3010102, { 6: 99 }] }), errors.badSkill],
  [
    'an action that leads nowhere',
    designOf(values, { type: Active, action: [3060221, { 23: 3010102 }] }),
    errors.badSkill,
  ],
  ['hit points set again and again', designOf(values, { type: Active, action: [3020209, { 12: 5 }] }), errors.onceOnly],
  [
    'a change to a blow that has been dealt',
    designOf(values, { type: HeroSpellType.Lock, event: 10306, action: [3010403, { 8: 3 }] }),
    errors.blowIsOver,
  ],
  [
    'more of what its user takes himself',
    designOf(values, { type: HeroSpellType.Lock, event: 10307, action: [3010403, { 8: 3 }] }),
    errors.blowOfOthers,
  ],
  [
    'bytes that say nothing',
    {
      ...designOf(values, blast),
      spells: [{ name: '影火', client_spell_type: Active, eca_data: new Uint8Array([255]) }],
    },
    errors.badSkill,
  ],
  ['a skill that waits for nothing', designOf(values, { ...blast, type: HeroSpellType.Trigger }), errors.badSkill],
])('a design with %s is refused', async (_, design, error) => {
  // Without an open design the answer would be badRequest, whatever is wrong with the content.
  await start()
  expect((await submit(design)).error_code).toBe(error)
})

test('each year begins with new points, designs and votes, also for whoever is in the workshop', async () => {
  let now = +new Date('2026-12-31T23:59:50')
  // The clock stands still until the test moves it, so the 1.5 seconds of review cannot pass
  // before the year ends.
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  try {
    const voter = await TestClient.login(world.port, '13700000002')
    const away = await TestClient.login(world.port, '13700000003')
    await away.ask(cmsg.CReqWorkshopDesignHero, cmsg.CRespWorkshopDesignHero, { hero_id: loki })
    const handedIn = { design_info: designOf(values, blast), is_submit: true }
    await away.ask(cmsg.CReqWorkshopSaveHeroDesignData, cmsg.CRespWorkshopSaveHeroDesignData, handedIn)
    // This player misses the reset and keeps a submitted design of the old activity.
    away.socket.terminate()
    const hall = () => voter.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)
    const [first] = (await hall()).hero_infos
    const vote = { design_id: first!.design_id, score: 100, activity_id: activityOf(world.game).Id }
    await voter.ask(cmsg.CReqWorkshopHeroVote, cmsg.CRespWorkshopHeroVote, vote)
    // The vote has sent such an update as well. It is dropped, so that the next one is that of the
    // new year.
    await voter.forget(cmsg.CNotifyWorkshopUpdateBaseInfo)
    now += 10_000
    const { workshop_info } = await voter.next(cmsg.CNotifyWorkshopUpdateBaseInfo)
    expect(workshop_info).toMatchObject({ activity_id: vote.activity_id + 1, score: 100 })
    const [next] = (await hall()).hero_infos
    expect(next!.design_id).toBeGreaterThan(first!.design_id)
    expect(world.game.player(voter.id)!.state.votes).toEqual({})
    // The entry of the absent player must leave the queue without being published.
    await expect.poll(() => world.game.store.world.workshop.waiting).toEqual([])
    expect((await hall()).hero_infos.filter(({ user_id }) => user_id === away.id)).toEqual([])
  } finally {
    await world.close()
  }
})
