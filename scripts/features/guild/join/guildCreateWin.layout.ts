// Founding a guild: the banner hangs in its hall already while it is being chosen, and its name is written on the ribbon.
import { node, sprite } from '#engine'
import { fire, guildBanner } from '#features/guild/hall.pieces'
import { itemSlider } from '#ui/look/controls'
import { framed, fullScreen, hold, section } from '#ui/look/frames'
import { sink, standing } from '#ui/look/higher'
import { inputField } from '#ui/look/inputField'
import { backdrop, checkBox, color, commonButton, panel } from '#ui/look/look'
import { Cover } from '#ui/screen/Cover'
import { ReachDown } from '#ui/screen/ReachDown'
import { Spread } from '#ui/screen/Spread'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { GuildCreateWin } from './GuildCreateWin'

/** The middle of the hall, and of what is chosen beside it. */
const hallX = -292
/**
 * The form is 600 wide, so around this middle it reaches from 162 to 762.
 */
const formX = 462
/**
 * The left edge of a row 532 wide, measured from the middle of the form; the headings line up with
 * it.
 */
const left = -266

/**
 * A check box on a row of its own. Both are returned: the row goes into the form, the box to the
 * window and to the click handler.
 */
function option(name: string, text: string, y: number) {
  const box = checkBox(name, { text, x: -220, w: 480 })
  Object.assign(box.labelNode!, { size: 20, color: color.text })
  return { box, row: sprite('option', { picture: 'kit/row', w: 532, h: 64, y }, box) }
}

/** On the right: all that is chosen but the name. */
function choices() {
  const flagNode = itemSlider('flagNode', { w: 500, y: 254 })
  const emblemNode = itemSlider('emblemNode', { w: 500, y: 74 })
  const notice = inputField('noticeBox', { w: 532, h: 96, hint: '写一句公会公告', size: 20, y: -112, mode: 'lines' })
  const announce = option('zhaomuBox', '向所有玩家发布招募', -226)
  const open = option('autoJoinBox', '无需申请，直接加入', -300)
  const form = panel(
    'form',
    { w: 600, h: 776, x: formX, y: -42 },
    section('flags', '旗帜', { x: left, y: 334, w: 580 }),
    flagNode,
    section('emblems', '徽章', { x: left, y: 154, w: 580 }),
    emblemNode,
    section('notice', '公会公告', { x: left, y: -28, w: 580 }),
    notice.field,
    announce.row,
    open.row,
  ).node
  // Takes the height that the panel has now, 776, so the panel must be finished first.
  form.add(Spread, { h: form.height })
  form.add(ReachDown, { upper: -0.8, lower: 0.8 })
  const boxes = { zhaomuBox: announce.box, autoJoinBox: open.box }
  // The check boxes are given twice: among the parts for the window's fields, and on their own so
  // that the layout can make them react to clicks.
  return { form, boxes, parts: { flagNode, emblemNode, noticeBox: notice.edit, ...boxes } }
}

export default () => {
  // The banner is hung in the hall, and the rest goes on to the window, whose flagImg and
  // emblemImg have no other source in this layout.
  const { banner, ...arms } = guildBanner({ scale: 1.3, y: 78 })
  const ground = backdrop('ground', 'guild/hall')
  // The picture's focus moves to the middle of the hall, so that it stays behind the banner rather
  // than behind the form.
  ground.need(Cover).focusX = hallX
  const name = inputField('nameBox', { w: 320, h: 58, hint: '公会名称', size: 30, y: 6 })
  name.edit.align = 'center'
  const price = Object.assign(priceview(), { y: -286 })
  const createBtn = commonButton('createBtn', { text: '创建公会', w: 440, h: 88, size: 32, y: -362 })
  // Everything in here is placed from the middle of the hall: the fires stand at -364 and 364,
  // evenly on both sides of the banner.
  const hall = node(
    'hall',
    { x: hallX },
    sink(fire(-364, -134, 1.3), 0.3),
    sink(fire(364, -134, 1.3), 0.3),
    standing('cloth', 0, [banner]),
    sink(sprite('name', { picture: 'kit/ribbon', w: 560, h: 92, y: -206 }, name.field), 0.46),
    sink(price, 0.63),
    sink(createBtn, 0.8),
  )
  const { form, boxes, parts } = choices()
  const frame = fullScreen('guildCreateWin', '创建公会', hall, hold('right', form))
  // As the first child the hall's picture lies behind everything else in the window.
  frame.root.addChild(ground, 0)
  const root = framed(frame, GuildCreateWin, {
    ...arms,
    nameBox: name.edit,
    ...parts,
    createBtn,
    priceView: price.need(PriceViewComp),
  })
  // The component exists only after framed() has added it, so the handlers are attached from here
  // on.
  const window = root.need(GuildCreateWin)
  // The button depends on the name, and this is what frees it once something is typed and locks it
  // again when the field is empty.
  name.edit.node.on('changed', window.redraw, window)
  createBtn.node.on('click', window.clickCreate, window)
  for (const box of Object.values(boxes)) {
    // A click only flips the box. The window reads both boxes when it sends the founding request,
    // so nothing has to be reported to it here.
    box.node.on('click', () => {
      box.selected = !box.selected
    })
  }
  return root
}
