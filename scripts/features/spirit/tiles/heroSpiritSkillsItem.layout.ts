/*
 * Builds a spell row: the sign on the left, title and description in the middle, the button to
 * further steps on the right. The component fills in the texts and sets the row's height from the
 * description.
 */
import { layout, richText, sprite } from '#engine'
import { color, roundButton } from '#ui/look/look'
import { thumbed } from '#ui/look/phones'
import { HeroSpiritSkillsItem } from './HeroSpiritSkillsItem'

const width = 540
/**
 * Title line and description share this width, so they end at the same edge.
 */
const words = 384

export default () => {
  const sign = sprite('sign', { w: 54, h: 54, x: -230 })
  const lbSkillTitle = richText('title', { font: 'serif', size: 22, color: color.gold })
  const lbUnLockCondition = richText('condition', { size: 17, color: color.bad })
  const lbSkillDesc = richText('desc', { size: 18, lineHeight: 30, w: words, maxWidth: words })
  const preview = thumbed(roundButton('preview', 'upgrade', { w: 46, x: 236 }).node)
  const title = layout('head', { gapX: 8, w: words, h: 28, fit: false }, lbSkillTitle, lbUnLockCondition)
  const text = layout('words', { dir: 'column', gapY: 0, x: 8 }, title, lbSkillDesc)
  // 73 is one description line of 30 plus the 43 that the component adds for the title and the
  // margins.
  const root = sprite('heroSpiritSkillsItem', { picture: 'kit/row', w: width, h: 73 }, sign, text, preview).node
  root.add(HeroSpiritSkillsItem, { lbSkillTitle, lbUnLockCondition, lbSkillDesc, sign, preview })
  return root
}
