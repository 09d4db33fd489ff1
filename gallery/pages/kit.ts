/*
 * Shows the pictures of the kit from which windows and controls are built, on one page for frames
 * and one for controls. Where a ready-made control exists it is used, so the sample shows the
 * picture as the game does; the rest are bare pictures at a typical size. States that a control
 * would switch between, such as on and off, stand side by side as pictures.
 */
import { type NodeProps, node, sprite } from '#engine'
import { checkBox, closeButton, commonButton, panel, roundButton, titlePlate, well } from '#ui/look/look'
import { page, samples } from '../page'

/**
 * The name serves both as the node's name and as the file under `kit/`. Without `w` and `h` in
 * `props` no size is passed on.
 */
const picture = (name: string, props: NodeProps = {}) => sprite(name, { picture: `kit/${name}`, ...props })

/**
 * Composed samples are centred by hand. The five qualities stand 68 apart, from x -136 to 136,
 * with the third at 0. The good bar is 120 wide around -23, so it begins at -83, two inside the
 * left end of the bar beneath it.
 */
export default [
  page('kit/frames', () =>
    samples(380, 220, [
      ['panel', panel('panel', { w: 340, h: 170 })],
      ['title', titlePlate('窗口标题').plate],
      ['title, higher', picture('title', { w: 300, h: 68 })],
      ['ribbon', picture('ribbon', { w: 360, h: 76 })],
      ['ribbon_red', picture('ribbon_red', { w: 360, h: 76 })],
      ['floor', picture('floor', { w: 340, h: 150 })],
      ['well', well('well', { w: 320, h: 160 })],
      ['row', picture('row', { w: 340, h: 74 })],
      ['row_ready', picture('row_ready', { w: 340, h: 74 })],
      ['row_selected', picture('row_selected', { w: 340, h: 74 })],
      ['tip', picture('tip', { w: 300, h: 124 })],
      ['toast', picture('toast')],
      ['chip', picture('chip', { w: 84, h: 34 })],
      [
        'qualities',
        node('frames', {}, ...[1, 2, 3, 4, 5].map(n => picture(`quality_${n}`, { w: 60, h: 90, x: n * 68 - 204 }))),
      ],
      ['rule', picture('rule', { w: 300 })],
    ]),
  ),
  page('kit/controls', () =>
    samples(260, 110, [
      ['primary', commonButton('a', { text: '确定' })],
      ['second', commonButton('b', { text: '取消', kind: 'second' })],
      ['danger', commonButton('c', { text: '解散', kind: 'danger' })],
      ['special', commonButton('d', { text: '召唤', kind: 'special' })],
      ['close', closeButton()],
      ['round', roundButton('cog', 'cog')],
      ['check box', Object.assign(checkBox('box', { text: '今日不再提示' }), { selected: true })],
      ['tab on', picture('tab_on', { w: 160, h: 54 })],
      ['tab off', picture('tab_off', { w: 160, h: 54 })],
      ['switch on', picture('switch_on')],
      ['switch off', picture('switch_off')],
      ['edit', picture('edit', { w: 220, h: 48 })],
      ['edit on', picture('edit_on', { w: 220, h: 48 })],
      ['drop', picture('drop', { w: 184, h: 42 })],
      ['bar', node('bar', {}, picture('bar', { w: 170, h: 20 }), picture('bar_good', { w: 120, h: 16, x: -23 }))],
      ['dots', node('dots', {}, picture('dot', { x: -30 }), picture('dot_pill', { w: 44, h: 24, x: 20 }))],
    ]),
  ),
]
