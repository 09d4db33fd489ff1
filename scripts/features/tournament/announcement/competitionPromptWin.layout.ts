/*
 * Builds the dialog for both uses of `CompetitionPromptWin` and ties its button and tick box to
 * it. The announcement and the prize block are separate groups in the same place, and the
 * component shows one of them. Ground, frame and dates stand outside both groups and so appear
 * either way.
 */
import { label, layout, mask, node, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { checkBox, color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CompetitionPromptWin } from './CompetitionPromptWin'

const view = { w: 1088, h: 650, y: -18 }
/** So far the picture reaches under its frame. */
const rim = 6

export default () => {
  const picture = (name: string, w: number, h: number, y: number) => sprite(name, { w, h, y }).node
  const bg = picture('ground', 1460, 657, 0)
  // The ground, 1460 by 657, is larger than the opening and is cut to 1076 by 638, that is `view`
  // less 6 on each side, so that its edge stays hidden under the frame.
  const framedBg = mask('view', { ...view, w: view.w - 2 * rim, h: view.h - 2 * rim }, bg)
  const logo = picture('logo', 350, 100, 246)
  const logo2 = picture('prizeLogo', 350, 100, 246)
  const intro = sprite('intro', { scale: 0.72, y: -30 }).node
  const duration = label('duration', { size: 20, bold: true, color: color.gold, outline: 2 })
  const go = commonButton('go', { text: '前往参赛', w: 280, h: 76, size: 30, y: -262 })
  // The box is a child of the dialog and not of `promptNode`, so `show` has to switch it by
  // itself.
  const box = checkBox('notToday', { text: '今日不再提示', w: 180, x: 344, y: -262 })
  // The prizes share y -262 with the button, which is possible only because their groups are not
  // shown together.
  const prizes = layout('prizes', { gapX: 12, y: -262 }).node
  const promptNode = node('announcement', {}, logo, intro, go)
  const prizeNode = node('prizeBlock', {}, logo2, prizes)
  const frame = titledDialog(
    'competitionPromptWin',
    { title: '赛事', w: 1120, h: 720 },
    framedBg,
    sprite('frame', { picture: 'kit/quality_4', ...view }),
    layout(
      'time',
      { gapX: 8, y: 186 },
      label('name', { text: '赛事时间', size: 20, color: color.ice, outline: 2 }),
      duration,
    ),
    promptNode,
    prizeNode,
    box,
  )
  const root = framed(frame, CompetitionPromptWin, {
    bgImg: bg.add(RuntimeImg),
    logoImg: logo.add(RuntimeImg),
    logo2Img: logo2.add(RuntimeImg),
    introImg: intro.add(RuntimeImg),
    durationLabel: duration,
    closePromptBox: box,
    gotoNode: go.node,
    prizeContainer: prizes,
    prizeNode,
    promptNode,
  })
  const window = root.need(CompetitionPromptWin)
  go.node.on('click', window.clickGo, window)
  box.node.on('click', window.clickBox, window)
  return root
}
