import { node } from '#engine'
import { cover, framed, fullScreen, hold, tabStrip } from '#ui/look/frames'
import { UserInfoWin } from './UserInfoWin'

export default () => {
  const tabGroup = tabStrip('tabs', { w: 148, h: 54, across: true, x: 226, y: 434 })
  const grounds = node('grounds')
  const content = node('content')
  const frame = fullScreen('userInfoWin', '个人信息', content, hold('right', tabGroup))
  frame.root.addChild(grounds, 0)
  cover(frame, grounds, content)
  return framed(frame, UserInfoWin, { tabGroup, content, grounds })
}
