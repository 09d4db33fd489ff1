/*
 * Extends the shared deck row with a lock line that starts hidden. The row's own parts and that
 * line go to one component, which also answers the four clicks.
 */
import { label, layout, sprite } from '#engine'
import { deckRow } from '#features/match/entry/deckRow.pieces'
import { color } from '#ui/look/look'
import { LadderBuildItem } from './LadderBuildItem'

export default () => {
  const { root, head, change, edit, parts } = deckRow('ladderBuildItem')
  const lockLabel = label('text', { size: 20, color: color.label })
  const lockNode = layout(
    'locked',
    { gapX: 12, active: false },
    sprite('sign', { picture: 'kit/hint_padlock', w: 36, h: 36 }),
    lockLabel,
  ).node
  root.addChild(lockNode)
  const view = root.add(LadderBuildItem, { ...parts, lockNode, lockLabel })
  // The view is passed as the target of the handlers, so `this` inside them is the component and
  // not the node.
  root.on('click', view.onclick, view)
  head.on('click', view.showHero, view)
  change.on('click', view.onChange, view)
  edit.on('click', view.clickEdit, view)
  return root
}
