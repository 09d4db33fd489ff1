/*
 * Builds the preview dialog, which is a title and one list that the window fills when shown.
 */
import { words_ch } from '#common/texts/words_ch'
import { framed, listView, titledDialog } from '#ui/look/frames'
import { GuildShopPreviewWin } from './GuildShopPreviewWin'

export default () => {
  const ctrl = listView('ctrl', { w: 930, h: 500, x: -8, y: -10 })
  // The first two numbers repeat the size of shopPreviewItem and must change with it.
  ctrl.initListCtrl(176, 212, 8, 12)
  const frame = titledDialog('guildShopPreviewWin', { title: words_ch.guildShopPre, w: 1040, h: 600 }, ctrl)
  return framed(frame, GuildShopPreviewWin, { ctrl })
}
