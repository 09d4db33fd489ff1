// The capsules at the upper edge: a picture, a number, and what there is to tap.
import { Button, type Kid, label, type NodeProps, node, sprite } from '#engine'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

const size = { w: 172, h: 38 }

/**
 * The node that takes the tap is 44 wide, larger than the sign of 30 that is seen.
 */
export function addButton(): ReturnType<typeof node> {
  const button = node(
    'add',
    { w: 44, h: rounded(44), x: 68 },
    sprite('sign', { picture: 'base/baseui/bg_tianjia', w: 30, h: 30 }),
  )
  button.add(Button)
  return button
}

export function counter(name: string, picture: string, props: NodeProps, ...kids: Kid[]) {
  const icon = sprite('icon', { picture, w: 42, h: 42, x: -80 })
  // Its right end is fixed at 48 and it is 106 wide, so it runs from -58 to 48, between the icon's
  // edge at -59 and the plus sign's at 53.
  const count = label('count', {
    size: 19,
    bold: true,
    outline: 2,
    anchorX: 1,
    align: 'right',
    w: 106,
    fit: 'shrink',
    x: 48,
    y: 1,
  })
  const capsule = sprite('capsule', { picture: 'kit/chip', ...size })
  // `props` come last and can override the size.
  const root = node(name, { ...size, w: size.w + 18, ...props }, capsule, icon, count, ...kids)
  return { root, count, icon: icon.node.add(RuntimeImg) }
}
