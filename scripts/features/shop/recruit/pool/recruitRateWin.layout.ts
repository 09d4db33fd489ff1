/*
 * Lays out the window with the rates: a scrolling text on a ground, with a button that closes it.
 */
import { layout, richText, scrollView } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton, well } from '#ui/look/look'
import { RecruitRateWin } from './RecruitRateWin'

const text = { w: 600, h: 470, y: 40 }

export default () => {
  // Anchored at its left edge, the text starts at 10 - 300 = -290 and is at most 580 wide, leaving
  // 10 free on either side.
  const words = richText('text', {
    size: 21,
    lineHeight: 36,
    maxWidth: text.w - 20,
    color: color.text,
    anchorX: 0,
    x: 10 - text.w / 2,
  })
  // The spread keeps y at 40, so the ground of 650 by 500 stays centred behind the text area.
  const ground = well('ground', { ...text, w: text.w + 50, h: text.h + 30 })
  const scrollview = scrollView('rates', text, layout('column', { dir: 'column', w: text.w, anchorY: 1 }, words))
  const confirm = commonButton('ok', { text: '确 定', w: 240, h: 66, y: -269 })
  const frame = titledDialog('recruitRateWin', { title: '概率公示', w: 740, h: 670 }, ground, scrollview, confirm)
  const root = framed(frame, RecruitRateWin, { richText: words, scrollview })
  confirm.node.on('click', root.need(RecruitRateWin).onClose, root.need(RecruitRateWin))
  return root
}
