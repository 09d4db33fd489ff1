import { Button, label, layout, node, sprite } from '#engine'
import { ModeSelectComp } from '#features/match/modes/ModeSelectComp'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

const size = { w: 292, h: 370 }

/** A line with its sign. */
function line(name: string, glyph: string) {
  const words = label('text', { size: 17, color: color.ice, outline: 2 })
  const root = layout(name, { gapX: 6 }, sprite('sign', { picture: `kit/hint_${glyph}`, w: 22, h: 22 }), words).node
  return { root, words }
}

export default () => {
  const img = sprite('picture', size).node
  const nameLabel = label('name', { ...gilded, size: 34, outline: 3, y: -92 })
  const day = line('hours', 'hourglass')
  const total = line('dates', 'calendar')
  const lb_labelReq = label('text', { size: 22, bold: true, color: color.text, outline: 2, y: -46 })
  const levelReqNode = node(
    'locked',
    {},
    sprite('shade', { picture: 'battle/select2v2/mask', ...size }),
    sprite('lock', { picture: 'kit/hint_padlock', w: 72, h: 72, y: 14 }),
    lb_labelReq,
  )
  const times = layout('times', { dir: 'column', gapY: 4, y: -142 }, day.root, total.root)
  const root = node('modeSelectItem', size, img, levelReqNode, nameLabel, times)
  root.add(Button, { zoom: 0.97 })
  root.add(ModeSelectComp, {
    img: img.add(RuntimeImg),
    nameLabel,
    levelReqNode,
    lb_labelReq,
    dayDurationNode: day.root,
    lb_dayDuration: day.words,
    totalDurationNode: total.root,
    lb_totalDuration: total.words,
  })
  return root
}
