/*
 * Plays the guide in a simulated world and checks the life points, windows, sounds and messages
 * that come of it. startGuide opens the guide at a given chapter, begin gets past the chapter's
 * window, and learn goes through the steps and notes the life points under each step id. Time
 * moves only when a test moves it, so the lengths passed to advance have to suit the delays in the
 * actions. Some tests set currentIndexedId by hand to reach a step directly; the steps before it
 * then have not run.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { input, scenes } from '#engine'
import { useSpeakers } from '#engine/assets/audio'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg } from '#schema/messages'
import { begin, learn, touch } from '#test/battles/lessons'
import { startGuide } from '#test/battles/scenes'
import type { World } from '#test/harness'
import { GuideView } from '#ui/guide/GuideView'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { pressClose } from '#ui/windows/pressClose'
import { WinMgr } from '#ui/windows/WinMgr'
import { GuideScene } from './GuideScene'

async function play(guideId: number) {
  // guide_step counts the chapters already finished, so play(3) sends 2. A complete_info_time of 1
  // stands for a player who has a name; with 0 the film and the naming come first, as in the last
  // two tests.
  const { world, server } = await startGuide({ guide_step: guideId - 1, complete_info_time: 1 })
  begin(world)
  return { world, server, ...learn(world, guideId) }
}

/** Through the windows that tell what the battle brought. */
function leave(world: World): string[] {
  const told: string[] = []
  // The limit of four rounds keeps a window that does not close from holding the test forever. The
  // texts are read before closing, because they go with the window.
  for (let i = 0; i < 4 && [WinMgr.GAME_RESULT, WinMgr.NEWGET].includes(WinMgr.lastPopupName); i++) {
    told.push(...world.texts())
    WinMgr.lastPopupWindow?.handleClose()
    world.advance(1)
  }
  return told
}

test('the first battle: two attacks, a combo that heals, and the enemy falls', async () => {
  const { world, server, steps, life, scene } = await play(1)
  // Eleven steps, 1001 to 1011, with none left out or repeated.
  expect(steps).toEqual(Array.from({ length: 11 }, (_, i) => 1001 + i))
  // Each pair is the player's life, then the enemy's. The hammer at the end of 1007 takes 5 to 1;
  // the combo takes the last point and gives the player 4.
  expect([life[1005], life[1008], life[1011]]).toEqual([
    [20, 5],
    [20, 1],
    [24, 0],
  ])
  // Other messages map to an empty list and vanish, so this also proves that the step was saved
  // just once.
  const saved = server.sent.flatMap(({ message }) => (message instanceof cmsg.CReqSaveGuideStep ? message.step : []))
  expect(saved).toEqual([1])
  world.advance(1)
  expect([scene.battleNode.active, WinMgr.lastPopupName]).toEqual([false, WinMgr.GAME_RESULT])
})

test('the chapter has left before the lesson says anything', async () => {
  const { world } = await startGuide({ guide_step: 0, complete_info_time: 1 })
  begin(world)
  const speaks = () => !!world.find('guide') && world.texts('guide').length > 0
  // Goes one step at a time to stop at the first moment the guide speaks. A longer jump could miss
  // that the chapter's window was still there.
  while (!speaks()) world.steps(1)
  expect(world.find('guideInfoWin')).toBeNull()
})

test('the second battle: defence, a stolen card, the staff and the speed that it feeds on', async () => {
  const asked = vi.spyOn(WinMgr, 'openSelectCard')
  const { scene, steps, life } = await play(2)
  // The spy lets the real call through. One entry means that the window opened once, with the
  // spell of the card chosen last.
  expect(asked.mock.calls.map(([, spell]) => spell?.spellName)).toEqual(['窃取'])
  expect(steps.at(-1)).toBe(2026)
  // The attack at 2020 takes 7 to 4, the staff at 2022 takes 4 to 1, and the combo at 2025 ends
  // it.
  expect([life[2001], life[2019], life[2021], life[2023], life[2026]]).toEqual([
    [20, 7],
    [20, 7],
    [20, 4],
    [20, 1],
    [24, 0],
  ])
  expect(scene.alive).toBe(true)
})

test('a skill under a finger that stays introduces itself when the lesson says so, and can be read in peace', async () => {
  const { world } = await startGuide({ guide_step: 1, complete_info_time: 1 }, { touch: true })
  begin(world)
  const { guideData } = UserDataMgr
  while (guideData.currentIndexedId !== 2001) world.advance(0.1)
  // A short pause lets the step settle before the finger comes down.
  world.advance(0.3)
  const [skill] = scenes.root.getDeep(GuideScene)!.spells
  // The input wants points of the view, so the middle of the sign goes from the node to the world
  // and from there through the camera.
  const at = skill!.sign.node.toWorld(0, 0)
  const { x, y } = scenes.camera.toView(at.x, at.y)
  input.down(x, y)
  world.advance(0.5)
  input.up(x, y)
  world.advance(4)
  // The finger has been up for four seconds, yet the tip still stands and the step has not moved
  // on.
  expect([guideData.currentIndexedId, world.texts('CardTips')[0]]).toEqual([2001, '火眼金睛'])
  world.advance(4)
  // Four more seconds later both have ended: the tip is gone and the lesson is at the next step.
  expect([guideData.currentIndexedId, TipsMgr.currentTip]).toEqual([2002, null])
})

test.each([false, true])(
  'a skill introduces itself in every step, and lets no tap through (touch: %s)',
  async touch => {
    const { world } = await startGuide({ guide_step: 1, complete_info_time: 1 }, { touch })
    begin(world)
    world.advance(1)
    const { guideData } = UserDataMgr
    // In this step the lesson waits for something other than the skill.
    guideData.currentIndexedId = 2005
    world.advance(0.5)
    const [skill] = scenes.root.getDeep(GuideScene)!.spells
    const tapped = vi.fn()
    skill!.node.on('touch-end', tapped)
    const at = skill!.sign.node.toWorld(0, 0)
    const { x, y } = scenes.camera.toView(at.x, at.y)
    // First a whole tap, which must not reach the skill's node; then a held finger or a resting
    // mouse, which must bring up the tip.
    input.down(x, y)
    input.up(x, y)
    if (touch) input.down(x, y)
    else input.hover(x, y)
    world.advance(0.5)
    expect([guideData.currentIndexedId, tapped.mock.calls, world.texts('CardTips')[0]]).toEqual([2005, [], '火眼金睛'])
  },
)

test('the tap that a lesson waits for also closes what is being read, and only then the player can confirm', async () => {
  const { world } = await startGuide({ guide_step: 1, complete_info_time: 1 }, { touch: true })
  begin(world)
  world.advance(1)
  const { guideData } = UserDataMgr
  const { spells, confirmBtn } = scenes.root.getDeep(GuideScene)!
  const overlay = scenes.root.getDeep(GuideView)!
  // Collects four values in each of the two rounds: whether the tip is open, then the step, the
  // tip and the confirm button after the awaited tap.
  const seen: unknown[] = []
  guideData.currentIndexedId = 2005
  for (let i = 0; i < 2; i++) {
    world.advance(0.5)
    const at = spells[0]!.sign.node.toWorld(0, 0)
    const { x, y } = scenes.camera.toView(at.x, at.y)
    input.down(x, y)
    world.advance(0.5)
    input.up(x, y)
    seen.push(!!TipsMgr.currentTip)
    touch(world, overlay.awaited!)
    seen.push(guideData.currentIndexedId, !!TipsMgr.currentTip, confirmBtn.interactable)
  }
  // The first tap leads to 2006 with the button still off. The second leads to 2007, one of the
  // steps that wait for the button, and there it is on.
  expect(seen).toEqual([true, 2006, false, false, true, 2007, false, true])
})

test('each battle finds a clean table and its own hero', async () => {
  const { world, scene } = await play(1)
  // The chapter, the hero expected in it and the number of cards in hand at its start.
  for (const [guideId, hero, hand] of [
    [2, 52, 5],
    // Three more have been drawn by then.
    [3, 57, 6],
  ] as const) {
    world.advance(2)
    // The windows of the battle before must be closed first, since the last one starts the next
    // chapter.
    leave(world)
    begin(world)
    world.advance(1.2)
    const { selfHero, enemyHero, handCards, stackCards } = scene
    const life = [selfHero, enemyHero].map(({ hpLabel }) => hpLabel?.num)
    // The battle before ended at 24 and 0, so 20 and 7 show that both lives were set anew, and the
    // 0 that no card was left lying.
    expect([selfHero.heroId, life, handCards.length, stackCards.length]).toEqual([hero, [20, 7], hand, 0])
    expect(scene.battleNode.find('lostHp')).toBeNull()
    // Battle 2 is played to its end so that battle 3 meets a used table. Battle 3 is merely
    // opened, as no further one follows it.
    if (guideId === 2) learn(world, guideId)
  }
})

test('the third battle: a judgement, a boss who is too strong, and friends; then the lobby', async () => {
  // Refusals would be told through this method, so a lesson that makes no forbidden move never
  // calls it.
  const told = vi.spyOn(GameCore, 'addActionInfo')
  const { world, life, steps } = await play(3)
  expect(told, 'no refusal amid the lesson').not.toHaveBeenCalled()
  expect(steps[0]).toBe(3002)
  // The staff takes 4 to 1 and the combo the rest. Then the boss arrives with 12 and his blow
  // takes 24 to 6; the first friend takes 7 of his 12.
  expect([life[3024], life[3026], life[3029], life[3032], life[3035]]).toEqual([
    [20, 4],
    [20, 1],
    [24, 0],
    [6, 12],
    [6, 5],
  ])
  world.advance(1)
  // Leaving closes the last window, which runs goOn, so the guide counts as finished and the lobby
  // is loaded only after this line.
  expect(leave(world).join('')).toContain('哪吒')
  expect(UserDataMgr.guideData.isFinishAll).toBe(true)
  expect(vi.mocked(GameCore.loadScene)).toHaveBeenLastCalledWith('lobbyscene')
})

test.each([1001, 1005])('amid step %s questions can be answered and sounds turned off', async step => {
  const { world } = await startGuide({ guide_step: 0, complete_info_time: 1 })
  begin(world)
  world.advance(1)
  const { guideData, settingData } = UserDataMgr
  const { musicOn } = settingData
  guideData.currentIndexedId = step
  world.advance(0.5)
  // Asking to leave the game opens a question over the lesson, and cancelling it must not disturb
  // the step.
  GameCore.emit(GameCore.APP_EXIT)
  world.advance(0.5)
  world.tap('confirmWin/cancel')
  world.advance(0.5)
  touch(world, world.need('setting'))
  world.advance(0.5)
  world.tap('sound_music/switch')
  // The setting is 0 or 1, so 1 - musicOn is its opposite. The step has to be the same as before
  // the detour.
  expect([settingData.musicOn, guideData.currentIndexedId]).toEqual([1 - musicOn, step])
  world.tap('gameSettingWin/close')
  world.advance(0.5)
  // If the overlay waits for no particular node, a tap on the guide itself moves the lesson on.
  touch(world, scenes.root.getDeep(GuideView)!.awaited ?? world.need('guide'))
  expect(guideData.currentIndexedId).toBe(step + 1)
})

test('the boss takes the place of the enemy who fell, and can fall himself', async () => {
  const { world } = await startGuide({ guide_step: 2, complete_info_time: 1 })
  begin(world)
  world.advance(1)
  // Jumps to the step at whose end the boss is seated; 3.2 seconds give it time to run out.
  UserDataMgr.guideData.currentIndexedId = 3030
  world.advance(3.2)
  const { enemyHero, boss, table } = scenes.root.getDeep(GuideScene)!
  // The old card is hidden, and the new one shows the 12 life that story.ts gives the boss.
  expect([enemyHero.node.active, boss?.hpLabel?.node.shown, boss?.hpLabel?.num]).toEqual([false, true, 12])
  table.guideAttack(0)
  expect([boss?.hpLabel?.num, boss?.isDead]).toEqual([0, true])
})

test('who taps while the boss falls still sees what he has won', async () => {
  const { world } = await startGuide({ guide_step: 2, complete_info_time: 1 })
  world.advance(1)
  world.tap('guideInfoWin/start')
  world.advance(1)
  const { guideData } = UserDataMgr
  guideData.currentIndexedId = 3036
  // Two steps of the loop are enough for the damage to begin, while the 1.3 that guideZhiLiDamage2
  // waits have hardly started.
  world.steps(2)
  world.tap('guide')
  // The tap is ignored, so it cannot cut the boss's fall short.
  expect(guideData.currentIndexedId).toBe(3036)
  world.advance(2)
  // The step went on by itself and the result is open. The guide is not finished yet because goOn
  // waits for the window to close.
  expect([guideData.currentIndexedId, guideData.isFinishAll, WinMgr.lastPopupName]).toEqual([
    3037,
    false,
    WinMgr.GAME_RESULT,
  ])
})

test('shared cards stand before built ones, the newest first; the middle of the table holds seven', async () => {
  const { world } = await startGuide({ guide_step: 1, complete_info_time: 1 })
  const scene = scenes.root.getDeep(GuideScene)!
  world.advance(1)
  world.tap('guideInfoWin/start')
  world.advance(1)
  // The nodes carry no ids here, so each is matched against the cards that this test knows. An
  // unlisted card would show up as undefined.
  const hand = () =>
    scene.handCards.map(node => [269, 237, 258, 257, 91114, 71, 233].find(id => scene.table.viewOf(id) === node))
  expect(hand()).toEqual([269, 237, 258, 257, 91114])
  scene.table.dealOwn([71, 233])
  // The four shared cards in front stay as they were. The new ones come in before 91114, and 233,
  // dealt after 71, stands first.
  expect(hand()).toEqual([269, 237, 258, 257, 233, 71, 91114])
  // Seven cards fill the middle, so the one played next has to push out the oldest.
  for (const id of [44, 153, 43, 247, 268, 246, 240]) scene.table.lay(id, scene.enemyHero.node)
  world.advance(1)
  const [oldest] = scene.stackCards
  scene.table.play([71])
  world.advance(1)
  expect([scene.stackCards.length, scene.stackCards.includes(oldest!)]).toEqual([7, false])
})

test('the way back passes over the film before it leads out of the game', async () => {
  const { world } = await startGuide({ guide_step: 0, complete_info_time: 0 })
  world.advance(5)
  const isPassed = pressClose()
  world.advance(1)
  // The first press was used up by the film and led to the naming. The second finds nothing to
  // pass over and returns false.
  expect([isPassed, world.need('createroleWin/create').shown, pressClose()]).toEqual([true, true, false])
})

test('a newcomer sees how it all began, and names himself before the first chapter', async () => {
  // Holds what is sounding at the moment: a path is added when it starts and taken out when it is
  // stopped.
  const heard = new Set<string>()
  useSpeakers({
    play(path, { volume }) {
      if (/music|story/.test(path)) heard.add(path)
      return { volume, stop: () => heard.delete(path) }
    },
  })
  // The speakers are shared by all tests, so they are reset even if this one fails.
  onTestFinished(() => useSpeakers(null))
  const { world, server } = await startGuide({ guide_step: 0, complete_info_time: 0 })
  Object.assign(GameCore, { nativeAPI: {} })
  world.advance(5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.createRole)
  const seen = () => ['create', 'skip'].filter(name => world.find(`createroleWin/${name}`))
  const tapFilm = () => world.tap('createroleWin/film/film')
  // While the film starts there is no button yet, and the story is all that is heard.
  expect([seen(), [...heard]]).toEqual([[], ['resruntime/guide/createrole_story']])
  tapFilm()
  world.advance(0.6)
  tapFilm()
  world.advance(0.3)
  // Two taps have brought the skip button, but the film still runs.
  expect(seen()).toEqual(['skip'])
  tapFilm()
  world.advance(1)
  // The third tap ends the film: the naming appears, and the battle music has replaced the story's
  // sound.
  expect([seen(), [...heard]]).toEqual([['create'], ['resruntime/music/battle']])
  world.type('createroleWin/nicknameEdit', '众神 之王与 他的朋友们啊啊')
  world.tap('createroleWin/create')
  world.advance(1)
  const sent = server.sent.map(({ message }) => message).find(message => message instanceof cmsg.CReqCompleteUserInfo)
  // The spaces are taken out and the name is cut to seven characters. The picture sent along is
  // that of hero 24.
  expect(sent).toMatchObject({
    nickname: '众神之王与他的',
    avatar_data: { head_item_id: HeroDataMgr.getHeroCard(24)?.AvatarHeadId },
  })
  // An answer with an error leaves the naming open, so the player can try again; an answer without
  // one opens the first chapter.
  server.tell(ProtoBufId.CMSG_CRESPCOMPLETEUSERINFO, { error_code: 9 })
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.createRole)
  server.tell(ProtoBufId.CMSG_CRESPCOMPLETEUSERINFO, {})
  world.advance(2)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GuideInfoWin)
  expect(world.texts('guideInfoWin/lbtitle')).toEqual([GuideConf.getBattleGuideData(1)?.guideTitle])
})
