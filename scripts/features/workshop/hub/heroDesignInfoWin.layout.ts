/*
 * Builds the dialog that shows one god: his picture on the left, his name, words, status and two
 * buttons on the right. The parts are made first, then framed() hands them to HeroDesignInfoWin
 * under the names of its fields. The clicks are bound last, since their handlers belong to that
 * component.
 */
import { label, layout, node, richText, sprite } from '#engine'
import { designValues } from '#features/workshop/card/designValues.pieces'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroDesignInfoWin } from './HeroDesignInfoWin'

const textX = -46
/**
 * Anchored at the top left, so a text keeps its first line at the given y and grows downwards,
 * however long it is.
 */
const words = { size: 21, lineHeight: 34, maxWidth: 500, color: color.text, anchorX: 0, anchorY: 1, x: textX } as const

export default () => {
  const heroImg = sprite('hero', { w: 400, h: 533, x: -300, y: -34 }).node.add(RuntimeImg)
  const force = sprite('force', { w: 40, h: 40 })
  const heroName = Object.assign(tileName('heroName', { size: 34 }), { fit: 'grow' })
  const name = layout('name', { gapX: 10, anchorX: 0, x: textX, y: 226 }, force, heroName)
  const story = richText('story', { ...words, y: 160 })
  const values = designValues({ hasWords: true, x: textX + 160, y: 120 })
  const spells = richText('spells', { ...words, y: 50 })
  // Starts hidden because it shares the ground with the story: the story begins at y 160, the
  // values at 120 and the spells at 50, so both at once would overlap.
  const design = node('design', { active: false }, values, spells)
  const statusLabel = label('status', {
    size: 19,
    bold: true,
    color: color.gold,
    w: 520,
    align: 'center',
    x: 200,
    y: -170,
  })
  const previewBtn = commonButton('preview', { kind: 'second', w: 240, h: 66, x: 66, y: -238 })
  const startBtn = commonButton('start', { w: 240, h: 66, x: 330, y: -238 })
  const frame = titledDialog(
    'heroDesignInfoWin',
    { title: '神灵信息', w: 1040, h: 620 },
    heroImg,
    well('ground', { w: 540, h: 350, x: 200, y: 16 }),
    name,
    story,
    design,
    statusLabel,
    previewBtn,
    startBtn,
  )
  const root = framed(frame, HeroDesignInfoWin, {
    heroImg,
    force,
    heroName,
    story,
    design,
    values,
    spells,
    statusLabel,
    startBtn,
    previewBtn,
  })
  const window = root.need(HeroDesignInfoWin)
  startBtn.node.on('click', window.clickStart, window)
  previewBtn.node.on('click', window.clickPreview, window)
  return root
}
