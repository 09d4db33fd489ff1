import { layout, richText, sprite } from '#engine'
import { color, roundButton } from '#ui/look/look'
import { HeroSpiritSkillsItem } from './HeroSpiritSkillsItem'

const width = 540
const words = 384

export default () => {
  const sign = sprite('sign', { w: 60, h: 60, x: -226 })
  const lbSkillTitle = richText('title', { font: 'serif', size: 22, color: color.gold })
  const lbUnLockCondition = richText('condition', { size: 17, color: color.bad })
  const lbSkillDesc = richText('desc', { size: 18, lineHeight: 26, w: words, maxWidth: words })
  const preview = roundButton('preview', 'upgrade', { w: 46, x: 236 }).node
  const title = layout('head', { gapX: 8, w: words, h: 28, fit: false }, lbSkillTitle, lbUnLockCondition)
  const text = layout('words', { dir: 'column', gapY: 4, x: 10 }, title, lbSkillDesc)
  const root = sprite('heroSpiritSkillsItem', { picture: 'kit/row', w: width, h: 92 }, sign, text, preview).node
  root.add(HeroSpiritSkillsItem, { lbSkillTitle, lbUnLockCondition, lbSkillDesc, sign, preview })
  return root
}
