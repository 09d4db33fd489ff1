import { commonButton } from '#ui/look/look'

const h = 46
/** How large cards are that carry it. */
const seenAt = 0.8

/** Stands on its place: on cards, above their name. */
export default () => {
  const { node, label } = commonButton('commonBtn', { kind: 'second', w: 110, h, size: 18 })
  node.anchorY = 0
  label!.node.y += h / 2
  label!.seenAt = seenAt
  return node
}
