/*
 * Builds a dialog with a column of tabs at the left and a skeleton stage right of the middle. The
 * component also gets the dialog's own title label, so the title need not stay as set here.
 */
import { node, Skeleton } from '#engine'
import { HeroAnimateWin } from '#features/collection/skin/HeroAnimateWin'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { framed, tabStrip, titledDialog } from '../../common/_frames'

export default () => {
  const tabGroup = tabStrip('tabs', { w: 160, h: 52, x: -470, y: 230 })
  const stage = node('stage', { x: 90 })
  stage.add(Skeleton)
  const frame = titledDialog('heroAnimateWin', { title: '动画展示', w: 1000, h: 620 }, tabGroup, stage)
  // The stage already has its Skeleton when RuntimeSpine is added here.
  const parts = { titleLabel: frame.title, tabGroup, spineComp: stage.add(RuntimeSpine) }
  return framed(frame, HeroAnimateWin, parts)
}
