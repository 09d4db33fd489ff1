/*
 * Checks task rows and task lists against quest data that each test hands to `startWidgets`. The
 * tests build the real widgets, put them into the scene, change the data or play the server's
 * answer, and then read texts, sent messages or nodes. Rows and lists are told about changes
 * explicitly where a test calls `updateView` or `show` again.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, scenes } from '#engine'
import { NewbieTaskItem } from '#features/quest/newcomer/NewbieTaskItem'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { inClaimOrder } from './claimState'
import { QuestRow } from './QuestRow'
import { questList } from './questList.pieces'
import { questRow } from './questRow.pieces'

const { QUEST_STATUS_COMPLETE: complete, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
const onlineTime = 37
/**
 * Progress is matched by condition id, built here from the quest: quest 31 reports its count under
 * 311.
 */
const quest = (quest_id: number, status = open, count = 0): Init<gamedef.QuestData> => ({
  quest_id,
  status,
  progress: [{ id: quest_id * 10 + 1, count }],
})
/**
 * Puts the widget into the scene and gives it back, so that a test can build and keep it in one
 * expression.
 */
const show = <T extends { node: Node }>(made: T): T => {
  scenes.root.addChild(made.node)
  return made
}

test.each([
  { what: 'that leads somewhere', id: 31, data: { quests: [quest(31, open, 1)] }, shown: ['1', '/3', words_ch.goto] },
  { what: 'without a way there', id: 30, data: { quests: [quest(30)] }, shown: ['0', '/1', words_ch.incomplete] },
  { what: 'that is done', id: 31, data: { quests: [quest(31, complete, 3)] }, shown: ['3', '/3', words_ch.btl_get] },
  { what: 'that was paid', id: 31, data: { rewarded_quests: [{ quest_id: 31 }] }, shown: ['3', '/3'] },
  {
    what: 'that the server pays',
    id: 522,
    data: { quests: [quest(522, open, 3)] },
    shown: ['3', '/3'],
    kind: NewbieTaskItem,
  },
  {
    what: 'that comes again',
    id: 130,
    data: { quests: [quest(130)], rewarded_quests: [{ quest_id: 130, rewarded_count: 1 }] },
    shown: ['0', '/10', words_ch.goto],
  },
])('a task $what', async ({ id, data, shown, kind = QuestRow }) => {
  const world = await startWidgets(data)
  const row = show(questRow('quest', {}, kind))
  row.questId = id
  const texts = world.texts('quest')
  expect(texts).toEqual(expect.arrayContaining(shown))
  // `arrayContaining` lets extra texts pass, so a claim text that should not be there needs its
  // own check.
  expect(texts.includes(words_ch.btl_get)).toBe(shown.includes(words_ch.btl_get))
  // Among these cases the weekly limit belongs to 130 alone, which is open and was also rewarded
  // once.
  expect(texts.some(text => text.includes('本周可完成上限1/3'))).toBe(id === 130)
})

test('a claim is sent once, and again when it was refused', async () => {
  const world = await startWidgets({ quests: [quest(31, complete, 3)] })
  const { sent } = GameSocket.last
  const row = show(questRow())
  row.questId = 31
  world.steps(2)
  // Empties the record of what was sent, so that the messages compared at the end come from the
  // two taps.
  sent.length = 0
  world.tap('get')
  world.advance(5)
  // Drawing the row again must not give the button back while the claim has no answer.
  row.updateView()
  expect(row.getBtn.takesTaps).toBe(false)
  // An answer with an error frees the button, and the second tap sends the same request again.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPQUESTREWARD, { error_code: 1 })
  world.advance(0.2)
  world.tap('get')
  expect(sent.map(({ message }) => message)).toMatchObject([{ quest_id: 31 }, { quest_id: 31 }])
})

test('time online goes on before the eyes of the player', async () => {
  await startWidgets({ quests: [quest(onlineTime, open, 100)] })
  const row = show(questRow())
  row.questId = onlineTime
  // The data counts first, from 100 to 101; the event after it is what the row follows.
  UserDataMgr.questData.onTick()
  GameCore.emit(GameCore.SECOND_TICK)
  expect([row.progressCountLabel.text, row.progressTotalLabel.text]).toEqual(['101', '/1800秒'])
})

test('a list keeps its rows while their order changes', async () => {
  const world = await startWidgets({ quests: [quest(31), quest(32), quest(33)] })
  const list = show(questList('list', { w: 1168, h: 500 }, 'prefabs/win/quest/dailyQuestItem'))
  const { ctrl } = list
  const ids = [31, 32, 33]
  list.show(inClaimOrder(ids), true)
  world.steps(2)
  // Kept from before the change, to prove that the nodes move and are not made anew.
  const [first, second] = ctrl.items
  // Quest 32 can now be claimed, which turns the order 31, 32, 33 into 32, 31, 33.
  UserDataMgr.questData.updateQuestStatu({ quest_id: 32, status: complete, complete_status_set_time: 0 })
  list.show(inClaimOrder(ids))
  world.steps(2)
  expect(ctrl.items.slice(0, 2)).toEqual([second, first])
  expect(second!.y).toBeGreaterThan(first!.y)
  UserDataMgr.questData.removeQuest(new cmsg.CNotifyRemoveQuest({ quests: [32] }))
  list.show(inClaimOrder(ids))
  // A quest that is neither open nor rewarded drops out of the order, and its row is destroyed.
  expect([ctrl.items.length, second!.alive]).toEqual([2, false])
})
