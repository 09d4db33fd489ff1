/*
 * Builds the card of a mode: picture, name, a plate with players, dates and hours, and a shade for
 * locked modes. The whole card is a button, and ModeSelectComp gets the parts to fill. On phones
 * the plate is 34 higher, and the name moves up with it.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ModeSelectComp } from './ModeSelectComp'

const size = { w: 292, h: 452 }
/** Above what is told of the mode. */
const scene = { w: 292, h: 370, y: 41 }

/** A line with its sign. */
function line(name: string, glyph: string) {
  // Sign 20, gap 4 and at most 238 of text make 262, which stays within the plate's width of 276.
  const words = label('text', { size: 18, color: color.ice, most: 238 })
  const root = layout(name, { gapX: 4 }, sprite('sign', { picture: `kit/glyph_${glyph}`, w: 20, h: 20 }), words).node
  return { root, words }
}

export default () => {
  const img = sprite('picture', scene).node
  // On phones the hours take two lines.
  const up = GameCore.isNative ? 34 : 0
  const nameLabel = label('name', { ...gilded, size: 38, outline: 3.5, y: up - 108 })
  const players = line('players', 'three-friends')
  const day = line('hours', 'hourglass')
  const total = line('dates', 'calendar')
  const lb_labelReq = label('text', { size: 22, bold: true, color: color.text, outline: 2, y: -46 })
  // The shade has the size and place of the picture, so a locked mode still shows its name and
  // facts.
  const levelReqNode = node(
    'locked',
    { y: scene.y },
    sprite('shade', { picture: 'battle/select2v2/mask', w: scene.w, h: scene.h }),
    sprite('lock', { picture: 'kit/hint_padlock', w: 72, h: 72, y: 14 }),
    lb_labelReq,
  )
  // Moving up by half of the added height keeps the lower edge at -226, the edge of the card; the
  // upper one goes from -132 to -98.
  const facts = sprite(
    'facts',
    { picture: 'kit/tip', w: 276, h: 94 + up, y: up / 2 - 179 },
    layout(
      'lines',
      { dir: 'column', gapY: 6, y: -4 },
      layout('always', { gapX: 24 }, players.root, total.root),
      day.root,
    ),
  )
  // The picture reaches down to -144 and so overlaps the plate. The order of the two decides which
  // lies in front, and it is reversed on phones, where the plate covers more of it.
  const root = node('modeSelectItem', size, ...(up ? [img, facts] : [facts, img]), levelReqNode, nameLabel)
  root.add(Button, { zoom: 0.97 })
  root.add(ModeSelectComp, {
    img: img.add(RuntimeImg),
    nameLabel,
    players: players.words,
    levelReqNode,
    lb_labelReq,
    dayDurationNode: day.root,
    lb_dayDuration: day.words,
    totalDurationNode: total.root,
    lb_totalDuration: total.words,
  })
  return root
}
