/*
 * Builds the announcement window: tabs above a list at the left, and the chosen notice at the
 * right. The notice is a single column of title, picture and text inside one scroll view, so the
 * three scroll together. AnnounceWin gets these parts, and the close button is wired last because
 * its handler needs that component.
 */
import { layout, richText, scrollView, sprite } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { goldTabs, tabStrip } from '#ui/look/frames'
import { closeButton, color, gilded, panel, scrim, titlePlate, well, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { AnnounceWin } from './AnnounceWin'

const size = { w: 1380, h: 790 }

export default () => {
  const tabGroup = goldTabs(tabStrip('tabGroup', { w: 160, h: 50, across: true, x: -591, y: 354 }))
  // Wider than its rows: their red dots lie on the corners.
  const list = scrollView('list', { w: 356, h: 650, x: -482, y: -36 })
  // The 84 must match the height in announceItem.layout.ts; with the spacing a row takes 94, so
  // nearly seven fit into 650.
  const listTabCtrl = list.node.add(ListViewCtrl, { scrollView: list, spacingy: 10, itemHeight: 84 })

  const richTitle = richText('title', { ...gilded, size: 34, outline: 2.5, maxWidth: 880, anchorX: 0, x: -440 })
  const picture = sprite('picture', { w: 880, h: 300 }).node
  const richContent = richText('content', {
    size: 20,
    lineHeight: 34,
    color: color.text,
    maxWidth: 880,
    anchorX: 0,
    x: -440,
  })
  richContent.node.add(RichtextComp)
  // Anchored at its top, so longer text makes it grow downwards.
  const column = layout('column', { dir: 'column', gapY: 14, anchorY: 1 }, richTitle, picture, richContent)
  const notice = scrollView('notice', { w: 920, h: 690, x: 190, y: -16 }, column)

  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  const root = windowRoot(
    'announceWin',
    size,
    scrim(),
    panel('panel', size),
    titlePlate('公 告', { w: 420, y: size.h / 2 - 4 }).plate,
    tabGroup,
    list,
    well('well', { w: 950, h: 716, x: 190, y: -16 }),
    notice,
    close,
  )
  const window = root.add(AnnounceWin, {
    listTabCtrl,
    richTitle,
    titleImg: picture.add(RuntimeImg),
    richContent,
    notice,
    tabGroup,
  })
  close.node.on('click', window.onClose, window)
  return root
}
