import { framed, fullScreen } from '#ui/look/frames'
import { GameRecordWin } from './GameRecordWin'
import { recordList } from './recordList.pieces'

export default () => {
  const { ground, parts, fill } = recordList()
  const frame = fullScreen('gameRecordWin', '对局信息', ...parts)
  frame.root.addChild(ground, 0)
  return framed(frame, GameRecordWin, { list: fill(frame.root) })
}
