/*
 * Plays the challenge window in a simulated lobby and checks what a player would see. The cases
 * cover which stage is chosen and scrolled to, a waiting reward that is shown once, and the lobby
 * opening the window by itself after a challenge battle. The first two clear the open windows,
 * show this one and advance the world, so that its delayed steps such as goToOpenStage are done
 * before the checks.
 */
import { expect, test } from 'vitest'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { start } from '#test/harness'
import { hear } from '#test/players/player'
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
  // The stage in the panel and the words on its button, or false for the words while the button is
  // hidden.
  const seen = () => [stageInfo.stageId, stageInfo.btnStart.node.active && stageInfo.btnStart.labelstring]
  expect([...seen(), window.scrollView.offset.x]).toEqual([1, words_ch.challengeStart, 0])
  const stages = [1, 2, 3, 4].map(stage_id => ({ stage_id, is_passed: true }))
  // The window is already open here, so this also checks that it redraws on new data and moves on
  // to stage 5.
  server.tell(ProtoBufId.CMSG_CNOTIFYBEGINNERCHALLENGESTAGEDATA, { stages })
  world.advance(1)
  expect([...seen(), window.text_challegenInfo.text]).toEqual([
    5,
    words_ch.challengeStart,
    '<color=#ffd076>4</color>/9',
  ])
  // Stage 5 on a road of 9 stages and one place for the panel: 5 / 10 is half the way.
  expect(window.scrollView.offset.x).toBeCloseTo(window.scrollView.max.x / 2)
  itemContainer.children[0]!.emit('click')
  expect(seen()).toEqual([1, words_ch.challengeAgain])
  // Index 7 is stage 8, which is still locked: it can be selected, but shows lb_stat in place of
  // the button.
  itemContainer.children[7]!.emit('click')
  expect([...seen(), stageInfo.lb_stat.node.active]).toEqual([8, false, true])
  // Even a locked stage lets the player look at its enemies, with the hit points from the stage's
  // own row.
  itemContainer.children[8]!.emit('click')
  stageInfo.enemyList.children[0]!.emit('click')
  const { EnemyHp } = ModeDataMgr.getChallengeStageData(9)!
  expect(world.texts('heroInfo')).toContain(StringUtils.Format(words_ch.herodetail_hp, EnemyHp!))
})

test('what a stage brought waits for the window, and is shown once, after other windows', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const { challengeData } = UserDataMgr
  challengeData.itemDataRewardInfo = new cmsg.CNotifyGetItems({ get_items: [{ Id: 100101, Count: 5 }] })
  const shown = hear(GameCore.GET_ITEM)
  WinMgr.showWin(WinMgr.ChallengeWin)
  world.advance(1)
  // One event came and the stored reward is null again, so another opening would have nothing to
  // show.
  expect([shown.length, shown[0]?.[1], challengeData.itemDataRewardInfo]).toEqual([1, true, null])
})

test('the lobby opens it after one of its battles, and no more once the player has closed it; no match begins later', async () => {
  await startLobby({ user: { guide_step: 9999 } })
  const { GRTBeginnerChallenge } = gameconf.GameRuleType
  GameCore.lastMatchModeId = ModeDataMgr.Modes.find(({ RuleType }) => RuleType === GRTBeginnerChallenge)!.ModeId
  GameCore.autoMatch = true
  // The mode and autoMatch are set once, before the loop. Closing the window in the first round
  // clears the last mode, so the second start finds no reason to open it.
  for (const opens of [true, false]) {
    await start({ scene: 'lobbyscene' })
    expect([WinMgr.isPopWin(WinMgr.ChallengeWin), GameCore.autoMatch]).toEqual([opens, false])
    WinMgr.lastPopupWindow?.onClose()
  }
})
