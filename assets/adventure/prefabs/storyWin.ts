/*
 * Builds the story window's node tree and hands its parts to one StoryWin component, which then
 * receives the input. A touch on the oversized storyNode calls clickNext, the check box
 * clickAutoBox and the skip button onClose. Both controls are siblings of storyNode, placed after
 * it, not its children. The listeners come last because they need the instance that root.add
 * returns.
 */
import { label, node, sprite } from '#engine'
import { StoryWin } from '#features/adventure/story/StoryWin'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { checkBox, color, commonButton, panel, tileName, windowRoot } from '../../prefabs/common/_look'

export default () => {
  const frame = sprite('frame', { picture: 'kit/quality_4', w: 420, h: 560 })
  const avatar = sprite('avatarImg', { y: -170 }, frame).node
  const nameLabel = tileName('nameLabel', { size: 30, w: 300 })
  const plate = sprite('plate', { picture: 'kit/title', w: 340, h: 56, y: -240 }, nameLabel).node
  // Anchored at its left edge, so x -670 with a width of 1340 spans -670 to 670 and leaves 95 free
  // on either side of the 1530 panel.
  const contentLabel = label('contentLabel', {
    size: 30,
    lineHeight: 46,
    maxWidth: 1340,
    align: 'left',
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: -670,
    y: 58,
  })
  const words = panel('words', { w: 1530, h: 214, y: -347 }, contentLabel)
  // A tap anywhere goes on.
  const storyNode = node('storyNode', { w: 3200, h: 1800 }, avatar, words, plate)
  const skip = commonButton('skip', { text: '跳过', kind: 'second', w: 120, h: 52, x: 700, y: 396 })
  const autoBox = checkBox('auto', { text: '自动播放', w: 150, x: 540, y: 396 })
  const root = windowRoot('storyWin', {}, null, storyNode, skip, autoBox)
  const window = root.add(StoryWin, {
    storyNode,
    avatarImg: avatar.add(RuntimeImg),
    nameLabel,
    plate,
    contentLabel,
    skipNode: skip.node,
    autoBox,
  })
  storyNode.on('touch-end', window.clickNext, window)
  autoBox.node.on('click', window.clickAutoBox, window)
  skip.node.on('click', window.onClose, window)
  return root
}
