/*
 * Puts one friend's tile into a titled dialog and hands its SocialItem to SearchWin as the place
 * for the result.
 */
import { framed, titledDialog } from '#ui/look/frames'
import { SearchWin } from './SearchWin'
import { SocialItem } from './SocialItem'
import socialItem from './socialItem.layout'

export default () => {
  const found = Object.assign(socialItem(), { y: -10 })
  const frame = titledDialog('searchWin', { title: '搜索结果', w: 460, h: 460 }, found)
  return framed(frame, SearchWin, { found: found.need(SocialItem) })
}
