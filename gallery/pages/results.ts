// The windows at the end of a battle.

import { BattleMgr } from '#battle/state/BattleMgr'
import { GameResultWin } from '#battle/windows/result/GameResultWin'
import gameResult from '#battle/windows/result/gameResult.layout'
import { MvpWin } from '#battle/windows/result/MvpWin'
import mvpWin from '#battle/windows/result/mvpWin.layout'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node } from '#engine'
import { cmsg } from '#schema/messages'
import { page } from '../page'
import { startBattle } from './picks'

/**
 * The pages share this one message. The user id is absent until prepare fills it in.
 */
const result = new cmsg.CNotifyGameOver.Result({
  seat_id: 1,
  hero_id: 10,
  result: 1,
  is_mvp: true,
  statistics_datas: { 0: 1, 1: 42, 2: 11, 3: 5, 5: 9 },
  game_title: ['2', '5', '6'],
})

/**
 * Puts the battle and player data in place that the windows are shown with. It has to run before a
 * window is built, and it can be run again for the next page because it overwrites what it set.
 */
function prepare(): void {
  startBattle(3)
  BattleMgr.selfRole!.hero_id = 10
  const { userId: user_id } = BattleMgr.selfRole!
  // The own role exists only after startBattle, so its user id cannot be part of the constant
  // above.
  result.user_id = user_id
  const user_info = { user_id, nickname: '观星者', gender: 1, level: 38, avatar_data: { head_item_id: 900061 } }
  Object.assign(GameCore.myUserData.baseInfo!, user_info)
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ user_info: [{ seat: 1, user_info }] })
  UserDataMgr.guideData.isFinishAll = true
  const player = UserDataMgr.instance
  // The change of 240 equals the 200 and 40 in the details of the reward below; alter them
  // together.
  player.lastUpdateExpByGameResult = new cmsg.CNotifyUpdateExp({ total_exp: 6200, change_exp: 240, level: 13 })
  player.lastGameResultReward = new cmsg.CNotifyUserPersonalGameReward({
    exp_detail: { 0: { exp: 200 }, 1: { exp: 40 } },
    gold_detail: { 0: { gold: 600 }, 1: { gold: 60 } },
    item_detail: { 0: { items: [{ Id: 10017, Count: 2 }] }, 2: { items: [{ Id: 10053, Count: 1 }] } },
  })
}

const shown = (window: Node) => node('page', { w: 1600, h: 900 }, window)

export default [
  page('battle/result', () => {
    prepare()
    const window = gameResult()
    window.need(GameResultWin).show(result)
    return shown(window)
  }),
  page('battle/lost', () => {
    prepare()
    const window = gameResult()
    // The spread makes a new message that differs in its result. Changing the shared one instead
    // would turn the other pages into lost battles too. It also has to come after prepare, to
    // carry the user id along.
    window.need(GameResultWin).show(new cmsg.CNotifyGameOver.Result({ ...result, result: 2 }))
    return shown(window)
  }),
  page('battle/mvp', () => {
    prepare()
    const window = mvpWin()
    window.need(MvpWin).show(result, 2)
    return shown(window)
  }),
]
