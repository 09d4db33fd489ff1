/*
 * Builds the dialog for a skin's story and voice, with both pages in the same place and the tabs
 * above them. StorySkinWin switches between the pages.
 */
import { node, richText } from '#engine'
import { StoryViewComp } from '#features/collection/StoryViewComp'
import { framed, listView, tabStrip, titledDialog } from '#ui/look/frames'
import { color, tileName } from '#ui/look/look'
import { StorySkinWin } from './StorySkinWin'

export default () => {
  const tabGroup = tabStrip('tabs', { w: 180, h: 52, across: true, x: -380, y: 252 })
  const title = tileName('title', { w: 860, size: 32, align: 'left', anchorX: 0, x: -450, y: 162 })
  // Starts at the title's left edge and wraps at 900, so it runs from -450 to 450 within the
  // dialog's 1040.
  const text = { size: 24, lineHeight: 40, maxWidth: 900, color: color.text, anchorX: 0, anchorY: 1, x: -450, y: 126 }
  const content = richText('text', text)
  const story = node('story', {}, title, content).add(StoryViewComp, { title, content })
  const listViewCtrl = listView('lines', { w: 940, h: 450, y: -38 }, { spacingy: 10 })
  // Hidden at first, as the window opens on the story.
  const dubNode = node('voice', { active: false }, listViewCtrl)
  const frame = titledDialog('storySkinWin', { title: '皮肤故事', w: 1040, h: 640 }, tabGroup, story, dubNode)
  return framed(frame, StorySkinWin, { tabGroup, listViewCtrl, story, dubNode })
}
