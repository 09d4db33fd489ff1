// Three days of gifts for the first payment; the first of them is a god.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { ClaimState } from '#features/quest/pieces/claimState'
import { giftCard } from '#features/quest/pieces/giftCard.pieces'
import { gameconf } from '#schema/messages'
import { fullScreen } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { page } from '../../page'
import { onGround, ribbon } from '../../parts'

/** By the days that a gift waits for. */
const arrivals = ['充值后立即送达', '次日送达', '第三日送达']

function day(questId: number, i: number, state: ClaimState): Node {
  const card = giftCard(`day${i + 1}`, { x: (i - 1) * 452, y: -192 })
  card.show(questId, arrivals[i], state)
  return card.node
}

function firstCharge(states: ClaimState[], action: string): Node {
  const days = QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTFirstRecharge)!
  const god = ItemDataMgr.getItemDataById(QuestDataMgr.getQuestData(days[0]!)!.Reward![0]!.Id)!.Name
  const stage = node(
    'stage',
    { w: 1500, h: 600 },
    sprite('wings', { picture: 'firstCharge/wings', y: 118 }),
    sprite('god', { picture: `god/${god}`, w: 600, h: 800, scale: 0.96, y: 98 }),
    sprite('clouds', { picture: 'firstCharge/clouds', y: -240 }),
    ...[-1, 1].map(side =>
      sprite('hoard', {
        picture: 'recruit/hoard',
        color: 0xe8ccb4,
        scaleX: side * 0.74,
        scaleY: 0.74,
        x: side * 540,
        y: -364,
      }),
    ),
  )
  return onGround(
    'popup/bg_firstCharge',
    fullScreen(
      'firstCharge',
      '首充好礼',
      stage,
      ribbon(`首充即得 ${god}`, { w: 640, y: -14 }),
      ...days.map((id, i) => day(id, i, states[i]!)),
      commonButton('charge', { text: action, w: 360, h: 84, size: 34, y: -378 }),
    ).root,
  )
}

export default [
  page('first_charge', () => firstCharge(['waiting', 'waiting', 'waiting'], '前往充值')),
  page('first_charge_ready', () => firstCharge(['claimed', 'claimable', 'waiting'], words_ch.btl_get)),
]
