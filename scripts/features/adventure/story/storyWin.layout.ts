/*
 * Builds the story window: the land at the back, two niches with speaker and listener before it,
 * the ground with the words, and the buttons for skipping and for going on by itself. The helpers
 * return their nodes along with the parts StoryWin needs, and the last function joins these under
 * the names of its fields. StoryWin then moves the speaker, his light and his plate from side to
 * side.
 */
import { GameCore } from '#core/GameCore'
import { type Component, designHeight, label, type Node, node, sprite } from '#engine'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { floor, hold } from '#ui/look/frames'
import { across, sink } from '#ui/look/higher'
import { checkBox, color, commonButton, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { ReachDown } from '#ui/screen/ReachDown'
import { filling } from './filling.pieces'
import { niches, portrait } from './niche.pieces'
import { StoryWin } from './StoryWin'

/**
 * StoryWin puts the speaker at the same distance of 430; if the two differ, he no longer stands in
 * the middle of his niche.
 */
const sideways = 430
const height = 118
const footHeight = 236

/** Keeps its distance to the upper right corner. */
function atTop({ node: part }: Component): Node {
  // Turns the place into the distance between the upper edges of window and part, so the part
  // keeps to the top when the window is higher.
  return hold('right', part, { top: designHeight / 2 - part.y - part.height / 2 })
}

/** Its sun rises between the speakers. */
function land(): Node {
  const made = sprite('land', { color: 0x6a74ba, w: 2300, h: 1035, x: 161 }).node
  // Moved by 161, the picture reaches from -989 to 1311. The 1978 are twice 989, the width that is
  // filled evenly around the middle.
  made.add(Cover, { w: 1978, h: 1035 })
  return made
}

/** The two who speak, each in a niche. */
function speakers() {
  // Whose halo is in the middle of the arch when the picture is at its place.
  const place = { ...portrait, y: -170, anchorY: (portrait.h * portrait.anchorY - height - 170) / portrait.h }
  // The anchor is (342 - 118 - 170) / 560, so 54 of the picture lie below y -170. Its foot is at
  // -224, and the halo 342 higher, at 118, the middle of the arch.
  const avatar = sprite('avatarImg', place).node
  const listener = sprite('listenerImg', { ...place, color: 0x747eb4, active: false }).node
  const light = sprite('light', { picture: 'adventure/story/light', y: height }).node
  const { root: stage, frames } = niches(
    'stage',
    [-sideways, sideways].map(x => ({ x, y: height })),
    listener,
    avatar,
  )
  const clouds = across(sprite('clouds', { picture: 'adventure/story/clouds', y: -190 }))
  // In higher windows everybody stands on the ground, and is larger.
  const y = footHeight - designHeight / 2
  // The shift by y and the one back cancel each other, but the scene now grows from the upper edge
  // of the ground instead of from its middle.
  const scene = sink(node('scene', { y }, node('speakers', { y: -y }, light, stage, clouds)), 1)
  // An infinite width never asks for a larger scale, so the height alone decides.
  scene.add(Cover, { w: Number.POSITIVE_INFINITY, h: 1050 })
  const images = { avatarImg: avatar.add(RuntimeImg), listenerImg: listener.add(RuntimeImg) }
  return { scene, parts: { light, frames, ...images } }
}

/** On the ground: who speaks, and what he says. */
function speech() {
  const nameLabel = tileName('nameLabel', { size: 32, w: 300 })
  const plate = sprite('plate', { picture: 'kit/title', w: 320, h: 62, y: -240 }, nameLabel).node
  const look = { size: 33, lineHeight: 52, maxWidth: 1180, align: 'left', color: color.text } as const
  // Anchored at its upper left corner, the text stays in place while characters are added.
  const contentLabel = label('contentLabel', { ...look, anchorX: 0, anchorY: 1, x: -582, y: -288 })
  const nextMark = sprite('next', { picture: 'adventure/story/next', x: 690, y: -404 }).node
  const ground = floor(footHeight)
  ground.node.need(ReachDown).upper = 1
  const words = [node('words', {}, contentLabel), plate, nextMark].map(part => sink(part, 1))
  return { kids: [ground, ...words], parts: { nameLabel, plate, contentLabel, nextMark } }
}

function autoSwitch(): CheckBox {
  const box = checkBox('auto', { text: '自动播放', w: 150, x: 524, y: 402 })
  // The left edge is at -52 in both cases, 36 - 88 or 26 - 78; the wider chip grows to the right.
  const chip = GameCore.isNative ? { w: 176, x: 36 } : { w: 156, x: 26 }
  box.node.addChild(sprite('ground', { picture: 'kit/chip', h: 46, ...chip }).node, 0)
  return box
}

export default () => {
  const ground = land()
  const { scene, parts: shown } = speakers()
  const { kids: words, parts: said } = speech()
  // A tap anywhere goes on.
  const storyNode = node('storyNode', { w: 3200, h: 1800 }, ground, scene, ...words)
  const skip = commonButton('close', { text: '跳过', kind: 'second', w: 120, h: 52, x: 716, y: 402 })
  const autoBox = autoSwitch()
  // The buttons come after storyNode and so lie above it, where they can be tapped.
  const root = filling('storyWin', node('body', {}, storyNode, ...[skip, autoBox].map(atTop)))
  const parts = { storyNode, land: ground, ...shown, ...said, skipNode: skip.node, autoBox }
  const window = root.add(StoryWin, parts)
  storyNode.on('touch-end', window.clickNext, window)
  autoBox.node.on('click', window.clickAutoBox, window)
  skip.node.on('click', window.onClose, window)
  return root
}
