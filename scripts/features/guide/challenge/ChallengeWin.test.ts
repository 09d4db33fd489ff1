import { expect, test } from 'vitest'
import { words_ch } from '#common/words_ch'
import { ProtoBufId } from '#network/ProtoBufId'
import { startLobby } from '#test/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ChallengeWin } from './ChallengeWin'

test('the road leads to the stage that can be played now; what was won can be played again', async () => {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  WinMgr.showWin(WinMgr.ChallengeWin)
  world.advance(1)
  const window = WinMgr.lastPopupWindow as ChallengeWin
  const { stageInfo, itemContainer } = window
  const seen = () => [stageInfo.stageId, stageInfo.btnStart.node.active && stageInfo.btnStart.label]
  expect([...seen(), window.scrollView.offset.x]).toEqual([1, words_ch.challengeStart, 0])
  const stages = [1, 2, 3, 4].map(stage_id => ({ stage_id, is_passed: true }))
  server.tell(ProtoBufId.CMSG_CNOTIFYBEGINNERCHALLENGESTAGEDATA, { stages })
  world.advance(1)
  expect([...seen(), window.text_challegenInfo.text]).toEqual([
    5,
    words_ch.challengeStart,
    '<color=#ffd076>4</color>/9',
  ])
  expect(window.scrollView.offset.x).toBeCloseTo(window.scrollView.max.x / 2)
  itemContainer.children[0]!.emit('click')
  expect(seen()).toEqual([1, words_ch.challengeAgain])
  itemContainer.children[7]!.emit('click')
  expect([...seen(), stageInfo.lb_stat.node.active]).toEqual([8, false, true])
})
