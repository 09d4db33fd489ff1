// Where activities without a window of their own are found; so far the week and month cards.

import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Node, node, sprite } from '#engine'
import { ActPasscardView } from '#features/shop/cards/ActPasscardView'
import actPasscardView from '#features/shop/cards/actPasscardView.layout'
import { gamedef } from '#schema/messages'
import { fullScreen } from '#ui/look/frames'
import { page } from '../../page'
import { onGround, ribbon, signTab } from '../../parts'

const day = 86_400
const messenger = { x: -560, y: -26 }

/** The week card was bought two days ago, and today's gift waits. */
function cards(): Node {
  const now = GameCore.serverTimeStamp
  UserDataMgr.activityData.weekinfo = new gamedef.WeekCard({
    active_time: now - 2 * day,
    expire_time: now + 5 * day,
    last_get_reward_time: now - day,
  })
  UserDataMgr.questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id: 190 }))
  return Object.assign(actPasscardView(), { x: 230, y: -74 })
}

function gifts(): Node {
  return node(
    'gifts',
    { x: messenger.x },
    sprite('god', { picture: 'god/赫尔墨斯', w: 600, h: 800, scale: 0.84, y: messenger.y }),
    sprite('clouds', { picture: 'activity/clouds', x: -messenger.x, y: -320 }),
    sprite('sparks', { picture: 'activity/sparks', y: -180 }),
    sprite('left', { picture: 'base/baseui/reward', w: 150, h: 150, x: -126, y: -216 }),
    sprite('right', { picture: 'base/baseui/reward', w: 150, h: 150, x: 126, y: -216 }),
    sprite('middle', { picture: 'kit/chest_ready', w: 196, h: 196, y: -240 }),
    ribbon('天天有礼', { size: 40, w: 430, y: -372 }),
  )
}

function centre(): Node {
  const view = cards()
  const { root } = fullScreen(
    'activityCentre',
    '活动中心',
    sprite('flags', { picture: 'activity/flags', y: 318 }),
    gifts(),
    view,
    signTab(words_ch.activity_tab_1, 'calendar', { w: 184, h: 58, x: -420, y: 406 }, { chosen: true, dot: true }),
  )
  const { week, month } = view.need(ActPasscardView)
  view.need(ActPasscardView).init(root)
  // Gold is what gives; what costs money is blue beside it.
  Object.assign(week.btn, { normalSpriteFrame: 'kit/button_primary', labelColor: '#4A2206' })
  Object.assign(month.btn, { normalSpriteFrame: 'kit/button_second', labelColor: '#F3F1E6' })
  return root
}

export default [page('activity_centre', () => onGround('popup/activity/passcard', centre()))]
