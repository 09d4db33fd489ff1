import { layout, richText, scrollView } from '#engine'
import { framed, tabStrip, titledDialog } from '#ui/look/frames'
import { color, well } from '#ui/look/look'
import { CompetitionRuleWin } from './CompetitionRuleWin'

const text = { w: 660, h: 460 }

export default () => {
  const tabGroup = tabStrip('stages', { w: 172, h: 60, x: -440, y: 216 })
  const ruleText = richText('text', { size: 20, lineHeight: 34, w: text.w - 20, color: color.text })
  const ground = well('ground', { w: text.w + 40, h: text.h + 40, x: 92, y: -16 })
  const column = layout('column', { dir: 'column', anchorY: 1 }, ruleText)
  const scroll = scrollView('rules', { ...text, x: 92, y: -16 }, column)
  const frame = titledDialog('competitionRuleWin', { title: '赛事规则', w: 960, h: 600 }, tabGroup, ground, scroll)
  return framed(frame, CompetitionRuleWin, { tabGroup, ruleText })
}
