/*
 * Builds the full-screen window of battles from the shared list parts, with UserBattleInfoView on
 * the frame's root.
 */
import { framed, fullScreen, hang } from '#ui/look/frames'
import { GameRecordWin } from './GameRecordWin'
import { recordList } from './recordList.pieces'
import { UserBattleInfoView } from './UserBattleInfoView'

export default () => {
  const { list, parts, totals } = recordList()
  const frame = fullScreen('gameRecordWin', '对局信息', ...parts)
  // Index 0 puts the ground behind all else.
  frame.root.addChild(list.ground, 0)
  return framed(hang(frame), GameRecordWin, { list: frame.root.add(UserBattleInfoView, list), totals })
}
