/*
 * Builds the small display of round, stage and time and hands its parts to GameInfoView, which
 * gets them by field name. The helpers each make one group and return both its root, for the
 * layout, and the inner parts the component has to change. The whole plate starts inactive.
 */
import { GameInfoView } from '#battle/table/GameInfoView'
import { GameCore } from '#core/GameCore'
import { label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { digits } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'

const bar = { w: 22, anchorY: 0 }

function spine(name: string, scale: number) {
  const made = Object.assign(runtimespine(), { name, scale })
  return made.need(RuntimeSpine)
}

/** The stage of the battle as a column of light with three stars. */
function stages() {
  // Starts empty with height 0 and, anchored at its foot, grows upwards. Its width of 14 replaces
  // the 22 from bar because it comes after the spread, which leaves 4 of the groove on either
  // side.
  const mask = sprite('stage', { picture: 'kit/bar_gold', ...bar, w: 14, h: 0, y: 3 }).node
  // The stars stand 54 apart along the column, lowest first, all hidden at the start.
  const starNode = [28, 82, 136].map(
    (y, i) => sprite(`star_${i + 1}`, { picture: 'kit/glyph_round-star', w: 46, h: 46, x: 34, y, active: false }).node,
  )
  const root = node(
    'stages',
    { x: -108, y: -41, scale: 0.52 },
    sprite('groove', { picture: 'kit/bar', ...bar, h: 164 }),
    mask,
    ...starNode,
  )
  return { mask, starNode, root }
}

function line(name: string, glyph: string, y: number) {
  // On phones the letters need the room of the sign.
  const { isNative } = GameCore
  // The difference of 32 is the sign's 24 and the gap of 8, which the text gains where the sign is
  // inactive.
  const text = label('text', { size: 18, bold: true, outline: 2, most: isNative ? 127 : 95 })
  const icon = sprite('sign', { picture: `kit/glyph_${glyph}`, w: 24, h: 24, active: !isNative })
  return { text, root: layout(name, { gapX: 8, anchorX: 0, x: GameCore.isNative ? 0 : 8, y }, icon, text) }
}

/** The head-up display in the table's upper left corner. What is left in the pile stands beside the pile. */
export function gameInfo(props: NodeProps = {}, pileCountLabel = label('left')): Node {
  const { mask, starNode, root: column } = stages()
  const runSpine = spine('light', 0.62)
  const xinxinSpine = spine('glitter', 0.8)
  const turnLabel = digits('round', 0)
  turnLabel.setOriginData('popup/match/{1}', 98)
  turnLabel.init(44, -20)
  const round = node('medal', { x: -36 }, runSpine, turnLabel, xinxinSpine)
  const time = line('time', 'hourglass', 0)
  const plate = { picture: 'kit/tip', w: 264, h: 104, active: false, ...props }
  const root = sprite('gameInfo', plate, column, round, time.root).node
  root.add(GameInfoView, {
    mask,
    starNode,
    runSpine,
    xinxinSpine,
    turnLabel,
    timeLabel: time.text,
    pileCountLabel,
  })
  return root
}
