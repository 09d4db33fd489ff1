/*
 * Builds the full-screen page of a collected skin: the figure on the left with its signs and name,
 * and on the right a panel with two tabs. Story and wardrobe belong to one tab, the voice list to
 * the other, and the compose part stands at the foot. Once the window component exists, the tabs'
 * clicks are bound to its tabClick.
 */
import { GameCore } from '#core/GameCore'
import { Align, Button, label, node, sprite } from '#engine'
import { composeView } from '#features/collection/composeView.pieces'
import { CheckBox } from '#ui/controls/choices/CheckBox'
import { framed, fullScreen, grounded, hang, hold, listView, reachDown } from '#ui/look/frames'
import { standing } from '#ui/look/higher'
import { color, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { BookSkinDetailInfoWin } from './BookSkinDetailInfoWin'

/** The left edge of story and voice. */
const x = 250

/**
 * Builds one tab as a CheckBox that has the lit picture as its selectedNode. Which tab is on is
 * decided by the window.
 */
function tab(name: string, text: string, place: number): CheckBox {
  const size = { w: 180, h: 52 }
  const on = sprite('on', { picture: 'kit/tab_selected', ...size, active: false }).node
  const words = label('text', { text, size: 20, bold: true, outline: 2 })
  // The first tab is centred on 250 + 90 = 340 and so begins at the left edge of 250; the second
  // is centred on 530, which leaves a gap of 10 between them.
  const root = sprite(name, { picture: 'kit/tab_off', ...size, x: x + 90 + place * 190, y: 310 }, on, words).node
  root.add(Button, { zoom: 1 })
  return root.add(CheckBox, { selectedNode: on, labelNode: words })
}

export default () => {
  const sun = standing('sun', -260, [sprite('halo', { picture: 'card/halo_4' })])
  const art = sprite('god', { w: 860, h: 860, x: -260, y: -20 }).node
  // The art gets no finite width to cover.
  art.add(Cover, { w: Number.POSITIVE_INFINITY })
  art.add(Align, grounded)
  const forceIcon = sprite('force', { w: 48, h: 48, x: -724, y: 306 })
  const skinName = tileName('name', { w: 240, size: 34, x: -640, y: 200 })
  const qualityIcon = sprite('quality', { x: -640, y: 306 })
  const [tabStory, tabDub] = [tab('storyTab', '故事', 0), tab('voiceTab', '语音', 1)]
  const text = {
    size: 22,
    lineHeight: 36,
    maxWidth: 420,
    color: color.text,
    align: 'left',
    anchorX: 0,
    anchorY: 1,
  } as const
  // Shares the space above the wardrobe with the voice list; the window hides one when it shows
  // the other.
  const stroyLabel = label('story', { ...text, x, y: 260 })
  // Three columns instead of four leave names room for larger letters.
  const scale = GameCore.isNative ? 0.875 : 0.68
  // Dividing by the scale keeps the place on screen at 490 × 340: at 0.875 the list is 560 wide
  // inside and is drawn at 560 × 0.875 = 490. More room inside means more columns.
  const wardrobe = listView('wardrobe', { w: 490 / scale, h: 340 / scale, x: x + 240, y: -110, scale })
  // Half of 436 is 218, so the list begins exactly at x, like the story.
  const dubNode = listView('voice', { w: 436, h: 520, x: x + 218, y: -4 }, { spacingy: 10 })
  const composeComp = composeView({ scale: 0.78, active: false })
  // The holder gives the place, while the window switches the compose part inside it on and off.
  const craft = node('craft', { x: x + 240, y: -372 }, composeComp)
  const panel = sprite('panel', { picture: 'kit/panel', w: 548, h: 676, x: x + 240, y: 22 })
  // The panel comes first and so lies beneath the rest.
  const leaf = [reachDown(panel), tabStory, tabDub, stroyLabel, reachDown(wardrobe), reachDown(dubNode), craft]
  const frame = fullScreen(
    'bookSkinDetailInfoWin',
    '',
    sun,
    art,
    ...[forceIcon, qualityIcon, skinName].map(part => hold('left', part)),
    ...leaf.map(part => hold('right', part)),
  )
  // The frame's own title serves as bookName, which show fills with the collection's name.
  const root = framed(hang(frame), BookSkinDetailInfoWin, {
    bgImg: art.add(RuntimeImg),
    qualityIcon,
    forceIcon,
    skinName,
    bookName: frame.title,
    composeComp,
    tabStory,
    tabDub,
    stroyLabel,
    wardrobe,
    dubNode,
  })
  const window = root.need(BookSkinDetailInfoWin)
  // Bound last, because the handlers need the window component that framed has just added.
  for (const one of [tabStory, tabDub]) one.node.on('click', () => window.tabClick(one))
  return root
}
