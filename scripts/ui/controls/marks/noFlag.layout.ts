import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'

/** The mark of an empty list. */
export default () =>
  node(
    'noFlag',
    { w: 320, h: 220 },
    sprite('sign', { picture: 'kit/nothing' }),
    label('words', { size: 24, color: color.ice, outline: 2, w: 460, align: 'center', lineHeight: 34, y: -56 }),
  )
