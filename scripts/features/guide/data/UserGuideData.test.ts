/*
 * Plays the tutorial's state through whole logins against the shipped tables. The helper logs a
 * player in with given progress, after which a test moves the guide and compares three things: the
 * events heard, the messages sent and the state that is left. Listeners have to be set up before
 * the move they are to hear, and reading the messages also empties them.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { cmsg, type Init } from '#schema/messages'
import { hear, logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'

const thor = 13

beforeAll(shipTables)

/** A player who has played these guides, and what his progress sends. */
async function player(guide_step: number, finished_option_guild_step: number[] = []) {
  // The device comes first, since its list of sent messages is the one that the login and the
  // guide write to.
  const { sent } = await newDevice()
  // The head is looked up from the hero, and ownHeroId later goes the opposite way; this is why
  // the first save carries hero 13.
  const head_item_id = HeroDataMgr.getHeroCard(thor)!.AvatarHeadId!
  logIn({ user: { guide_step, finished_option_guild_step, avatar_data: { head_item_id } } })
  // Emptied in place, because the closure below reads this same array; what the login sent is
  // dropped.
  sent.length = 0
  return {
    guide: UserDataMgr.guideData,
    // Taking the messages out means that each call returns just those sent since the call before.
    messages: () => sent.splice(0).map(({ message }) => message),
    answer: (told: Init<cmsg.CRespSaveGuideStep>) => UserDataMgr.guideData.onSaved(new cmsg.CRespSaveGuideStep(told)),
  }
}

test('a guide that is played through is saved once, and the scene ends its last step before the next guide', async () => {
  const { guide, messages } = await player(0)
  const ended = hear(GameCore.NOTIFY_GUIDE_STEP_COMPLETE)
  const come = hear(GameCore.ACTIVATE_GUIDE)
  guide.gotoNext()
  guide.currentIndexedId = 1011
  guide.saveAndgotoNext()
  // Step 1011 has a stop action, so neither call moves on and both announce its end. The second
  // saves nothing, because guide 1 already counts as finished.
  guide.saveAndgotoNext()
  expect([ended, guide.currentIndexedId, guide.currentGuideId]).toEqual([[[1011], [1011]], 1011, 2])
  expect(messages()).toEqual([expect.objectContaining({ step: 1, hero_id: thor, finished_option_step: [] })])
  guide.gotoNext()
  expect([come, messages()]).toEqual([
    [
      [0, 1001],
      [0, 1011],
      [0, 2001],
    ],
    [expect.objectContaining({ log: '{"gid":1011}' })],
  ])
})

// With no step on, 3001 is entered silently, logged and left for 3002. Coming from 2026, the table
// itself leads to 3002, so 2026 is the step logged.
test.each([
  ['later', 0, 3001],
  ['straight after the second battle', 2026, 2026],
])('the third guide passes over its first step: %s', async (_, from, logged) => {
  const { guide, messages } = await player(2)
  // Set before listening starts, so that its own announcement is not among those compared.
  if (from) guide.currentIndexedId = from
  const come = hear(GameCore.ACTIVATE_GUIDE)
  guide.gotoNext()
  expect([come, messages()]).toEqual([[[0, 3002]], [expect.objectContaining({ log: `{"gid":${logged}}` })]])
})

test('the end of the last guide ends the tutorial; an answer to a lesson saved later does not bring it back', async () => {
  const { guide, messages, answer } = await player(2)
  const home = hear(GameCore.NOTIFY_BACK_LOBBYSCENE)
  // 3037 has no successor: finishing it saves guide 3, then clears the current step and calls the
  // player back to the lobby.
  guide.currentIndexedId = 3037
  guide.finishCurrentGuide()
  expect([guide.isFinishAll, guide.currentIndexedId, guide.finishedGuideId, home.length]).toEqual([true, 0, 3, 1])
  expect(messages()[0]).toMatchObject({ step: 3, hero_id: 0 })
  // Answers are still heard, because guides were left at the login, but a step of 0 is ignored and
  // 3 stays.
  answer({ client_step: 0 })
  expect(guide.finishedGuideId).toBe(3)
  // The next guide would be the fourth, which the table lacks, so nothing starts and the lobby is
  // not called again.
  guide.gotoNext()
  expect([guide.currentIndexedId, home.length]).toEqual([0, 1])
})

test('what could not be saved is told, to players of the tutorial only', async () => {
  const { guide, answer } = await player(1)
  const told = vi.spyOn(GameCore, 'addActionInfo').mockReturnValue()
  answer({ client_step: 2 })
  answer({ error_code: 12 })
  expect([guide.finishedGuideId, told.mock.calls]).toEqual([2, [[`${words_ch.UserGuideData}12`]]])
  // A login with all guides finished turns off the hearing of answers, so error 13 goes
  // unreported.
  guide.initGuide(3, [])
  answer({ error_code: 13 })
  expect(told).toHaveBeenCalledTimes(1)
})

test('steps that the table lacks, and what lies before the first one, are not there', async () => {
  const { guide } = await player(0)
  guide.currentIndexedId = 2001
  // 2001 is the first step of its guide, so there is no going back from it; from 2002 there is.
  guide.gotoPrev()
  guide.currentIndexedId = 5001
  expect(guide.currentIndexedId).toBe(2001)
  guide.currentIndexedId = 2002
  guide.gotoPrev()
  expect(guide.currentIndexedId).toBe(2001)
})

test('a lesson is saved with its first step, together with those that were given before', async () => {
  const { guide, messages } = await player(3, [150])
  guide.startTimingGuide(GuideConf.getFirstIndexedIdBy(GuideConf.EditBuild_id))
  // The lesson is saved on leaving 101001, and the whole list goes out, 150 included. The direct
  // save after it finds 101 already there and sends nothing.
  guide.saveAndgotoNext()
  guide.saveTimingGuide(GuideConf.EditBuild_id)
  expect([guide.currentIndexedId, guide.timingGuideActive]).toEqual([101002, true])
  expect(messages()).toEqual([
    expect.objectContaining({ step: 0, hero_id: 0, finished_option_step: [150, 101] }),
    expect.objectContaining({ log: '{"gid":101001}' }),
  ])
})

test('prompts of battles count the group whose last one was read', async () => {
  const { guide } = await player(3)
  // The event's name carries the prompt's id, so this hears prompt 10002 and no other.
  const next = hear(`${GameCore.ACTIVATE_GUIDE_PROMPT}10002` as never)
  // Group 1 starts at 1 * 10000 + 1 = 10001, and one move on gives 10002.
  guide.updatePromptId(1)
  guide.gotoNextPrompt()
  // 30001 divided by 10000 and rounded down is group 3, whose counter goes from 0 to 1, although
  // group 1 is on.
  guide.savePrompt(30001)
  expect([guide.guidePromptId, next.length]).toEqual([10002, 1])
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.GuidePrompt_2v2_enemy)).toBe(1)
  guide.updatePromptId(0)
  guide.gotoNextPrompt()
  expect(guide.guidePromptId).toBe(0)
})
