import { Align, node, Opacity, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { giftCard } from '#features/quest/pieces/giftCard.pieces'
import { gameconf } from '#schema/messages'
import { atFoot, tall } from '#ui/look/higher'
import { ribbon } from '#ui/look/look'
import { ActSevenLoginRewardItem } from './ActSevenLoginRewardItem'
import { ActSevenLoginView } from './ActSevenLoginView'
import { portrait, prizeOf } from './portrait.pieces'

const columns = 3
const card = { w: 312, h: 366, gap: 20, x: -288, top: 158 }
const last = { w: 432, h: 250, x: 520, y: -286 }

function day(i: number, isLast: boolean): ActSevenLoginRewardItem {
  const size = isLast ? last : card
  const place = isLast
    ? last
    : {
        x: card.x + ((i % columns) - 1) * (card.w + card.gap),
        y: card.top - Math.floor(i / columns) * (card.h + card.gap),
      }
  const made = giftCard(`day${i + 1}`, { ...place, w: size.w, h: size.h }, ActSevenLoginRewardItem)
  made.layoutItem.size = isLast ? 1.1 : 1.5
  made.layoutItem.cards = 'open'
  made.node.add(Opacity)
  made.selectNode = sprite('chosen', { picture: 'kit/quality_4', w: size.w + 8, h: size.h + 8 }).node
  made.node.addChild(made.selectNode, made.canGet.index)
  made.layoutItem.node.add(Align, { centerY: made.layoutItem.node.y })
  const row = Math.floor(i / columns)
  const [grounds, hints] = [[made.bg, made.effNode, made.mask, made.selectNode], [made.labStatus]]
  if (isLast) atFoot(made)
  else tall(made, grounds, hints, { upper: row / 2, lower: (row + 1) / 2 })
  return made
}

export default () => {
  const quests = QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTNewbieSignIn) ?? []
  const actSevenLogin = quests.map((_, i) => day(i, i === quests.length - 1))
  const finalLight = node('light')
  const god = prizeOf(Math.max(0, ...quests))
  const root = node(
    'logins',
    { active: false },
    ...portrait(god, finalLight, 84),
    atFoot(ribbon('name', { text: god.name, size: 42, x: 520, y: -110 }).root),
    ...actSevenLogin,
  )
  root.add(ActSevenLoginView, { actSevenLogin, finalLight })
  return root
}
