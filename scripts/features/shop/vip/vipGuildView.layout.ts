/*
 * Lays out a titled dialog around one scrolling list, which it hands to VipGuildView.
 */
import { framed, listView, titledDialog } from '#ui/look/frames'
import { VipGuildView } from './VipGuildView'

export default () => {
  const ctrl = listView('ctrl', { w: 704, h: 440, y: -14 }, { spacingy: 10 })
  return framed(titledDialog('vipGuildView', { title: '神力经验', w: 790, h: 540 }, ctrl), VipGuildView, { ctrl })
}
