import { GameCore } from '#core/GameCore'
import { label, node, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RecruitQuestReward } from './RecruitQuestReward'

const reward = { x: -78, y: -14 }

export default () => {
  const itemCount = label('count', { size: 19, bold: true, outline: 2, anchorX: 1, x: reward.x + 38, y: reward.y - 25 })
  const typeLabel = label('type', { font: 'serif', bold: true, size: 20, color: color.gold, x: 0, y: 56 })
  const picture = sprite('reward', { w: 76, h: 76, ...reward })
  const y = GameCore.isNative ? -44 : -24
  const bar = sprite('fill', { picture: 'kit/bar_gold', w: 132, h: 18, x: 50, y, fill: 'x' })
  const progress = richText('progress', { size: 16, bold: true, x: 50, y: y + 1 })
  const root = node(
    'recruitQuestReward',
    { w: 264, h: 146 },
    typeLabel,
    sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 124, h: 124, ...reward }),
    sprite('frame', { picture: 'kit/quality_4', w: 94, h: 94, ...reward }),
    picture,
    itemCount,
    sprite('groove', { picture: 'kit/bar', w: 136, h: 22, x: 50, y }),
    bar,
    progress,
  )
  root.add(RecruitQuestReward, { itemCount, typeLabel, progress, sprite: picture, bar })
  return root
}
