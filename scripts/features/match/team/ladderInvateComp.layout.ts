import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'

/** Lies on a free place in a team. */
export default () =>
  node(
    'invite',
    {},
    sprite('sign', { picture: 'base/baseui/invite', w: 120, h: 120, y: 30 }),
    label('words', { text: '邀请队友', size: 24, bold: true, color: color.gold, y: -62 }),
  )
