/*
 * Builds the picture of one reward: a framed image with its count, a heading beside a diamond, and
 * a bar with its progress written over it. RecruitQuestReward is put on the root last and gets the
 * five parts it works with.
 */
import { GameCore } from '#core/GameCore'
import { label, node, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { written } from '#ui/look/phones'
import { RecruitQuestReward } from './RecruitQuestReward'

const reward = { x: -78, y: -14 }

export default () => {
  const itemCount = label('count', { size: 19, bold: true, outline: 2, anchorX: 1, x: reward.x + 38, y: reward.y - 25 })
  const heading = { font: 'serif', bold: true, size: 20, color: color.gold } as const
  const typeLabel = label('type', { ...heading, anchorX: 0, x: -110, y: 58 })
  const picture = sprite('reward', { w: 76, h: 76, ...reward })
  const y = GameCore.isNative ? -44 : -24
  const h = written(22)
  // Smaller than the groove by 2 on each side (132 against 136, h - 4 against h) and placed at the
  // same point, so the groove shows as a rim.
  const bar = sprite('fill', { picture: 'kit/bar_gold', w: 132, h: h - 4, x: 50, y, fill: 'x' })
  const progress = richText('progress', { size: 16, bold: true, x: 50, y: y + 1 })
  const root = node(
    'recruitQuestReward',
    { w: 264, h: 146 },
    sprite('mark', { picture: 'kit/diamond', x: -124, y: 58 }),
    typeLabel,
    sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 124, h: 124, ...reward }),
    sprite('frame', { picture: 'kit/quality_4', w: 94, h: 94, ...reward }),
    picture,
    itemCount,
    sprite('groove', { picture: 'kit/bar', w: 136, h, x: 50, y }),
    bar,
    progress,
  )
  root.add(RecruitQuestReward, { itemCount, typeLabel, progress, sprite: picture, bar })
  return root
}
