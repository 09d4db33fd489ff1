import { label, type Node, type NodeProps, sprite } from '#engine'

/** On the tiles of skins that move. */
export function movingSign(props: NodeProps, seenAt = 1): Node {
  const words = label('words', { text: '动态', size: 15, seenAt, bold: true, color: 0x71ffb4 })
  return sprite('moving', { picture: 'kit/chip', w: 66, h: 32, active: false, ...props }, words).node
}

/** Without what the sign says: the rest of the name gets its room. */
export const besideSign = (name: string) => name.replace('（动态）', '')
