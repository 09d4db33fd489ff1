/*
 * Composes the screen of an event stop, from the landscape at the back to the leave button in
 * front. The narrator stands on the left with the stage name below, the cards have the space
 * beside him, and the spoken line runs along the foot. EventExploerWin receives the pictures to
 * load, the labels and the card holders, and is then wired to the touches.
 */
import { label, layout, node, opacity, sprite } from '#engine'
import { filling } from '#features/adventure/story/filling.pieces'
import { niches, portrait } from '#features/adventure/story/niche.pieces'
import { floor, hold } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { color, commonButton, tileName } from '#ui/look/look'
import { apart } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { EventExploerWin } from './EventExploerWin'

/**
 * Portrait, light and niche share this point, and the name plate its x, so moving the narrator
 * takes one change.
 */
const narrator = { x: -566, y: 128 }

export default () => {
  // Its sun rises behind who tells.
  const ground = sprite('land', { color: 0x6a74ba, w: 2300, h: 1035, x: 87, scaleX: -1 }).node
  const land = node('ground', {}, ground)
  // The picture is wider than this area: 2300 centred on 87 reaches from -1063 to 1237, past both
  // edges at -989 and 989.
  land.add(Cover, { w: 1978, h: 1035 })
  const speaker = sprite('dialogImg', { ...portrait, ...narrator }).node
  const stageName = tileName('stageName', { size: 32, w: 280 })
  const cards = layout('cards', { gapX: 26, x: 248, y: 84 }).node
  // Wraps the row of cards so that the window can hide it and fade it in as one, with a single
  // value.
  const itemContainer = opacity('itemContainer', {}, cards)
  const words = { size: 32, lineHeight: 50, maxWidth: 1150, align: 'left', color: color.text } as const
  // Anchored on the left, so the beginning of the line stays put while letters are added.
  const contentLabel = label('contentLabel', { ...words, anchorX: 0, x: -718, y: -374 })
  const leave = commonButton('close', { text: '离开', kind: 'second', w: 216, h: apart(68), size: 28, x: 668, y: -368 })
  const foot = floor(180)
  const body = node(
    'body',
    {},
    land,
    sprite('light', { picture: 'adventure/story/light', ...narrator }),
    niches('narrator', [narrator], speaker).root,
    across(sprite('clouds', { picture: 'adventure/story/clouds', y: -258 })),
    foot,
    sprite('plate', { picture: 'kit/title', w: 320, h: 62, x: narrator.x, y: -272 }, stageName),
    itemContainer,
    contentLabel,
    hold('right', leave),
  )
  const root = filling('eventExploerWin', body)
  const window = root.add(EventExploerWin, {
    land: ground.add(RuntimeImg),
    dialogImg: speaker.add(RuntimeImg),
    stageName,
    contentLabel,
    itemContainer,
    cards,
  })
  // A touch on the foot, where the words stand, completes the line at once.
  foot.node.on('touch-end', window.clickQuitStory, window)
  leave.node.on('click', window.onClose, window)
  return root
}
