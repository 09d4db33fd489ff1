/*
 * Drives the small player card through a started widget world with a recorded socket. One helper
 * opens the card, another plays the server's answer, and the tests read texts, title effects and
 * present buttons from the node tree. The first test follows the card from player to player; the
 * second changes friendship and table state and watches the row of buttons.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { TipsMgr } from '#ui/tips/TipsMgr'

const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_MATCH } = gamedef.UserGameStatus
const own = 7
const other = 900
const animatedTitle = 90007

async function start() {
  const world = await startWidgets({ user: { user_id: own, nickname: '我', title_id: 1, level: 12 } })
  // Empties the record of sent messages, so requests made while starting do not count.
  GameSocket.last.sent.length = 0
  const card = (who: number | { id: number; isCheck: boolean }) => {
    TipsMgr.showUserSimpleInfoTips(who)
    return world.need('userSimpleInfoView')
  }
  const answer = (info: Init<gamedef.UserSimpleInfo>, user_status = USER_GAME_STATUS_FREE) => {
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, { info: { user_id: other, ...info }, user_status })
    world.steps(2)
  }
  // The result keeps the order of this array, so expected lists must be written in the same order.
  const buttons = () =>
    ['details', 'add', 'delete', 'chat', 'block', 'report', 'kick'].filter(name => world.find(`buttons/${name}`))
  return { world, card, answer, buttons }
}

test('a card tells of the player it was opened for, and forgets him when it closes', async () => {
  const { world, card, answer } = await start()
  const texts = () => world.texts('userSimpleInfoView')
  const titleEffects = () => world.need('userSimpleInfoView').find('title')!.children.length
  card(other)
  // The same answer comes twice on purpose: the title effect must be replaced, not stacked, hence
  // one child below.
  for (let i = 0; i < 2; i++) {
    answer({ nickname: '甲', hero_count: 31, show_title: { id: animatedTitle } }, USER_GAME_STATUS_MATCH)
  }
  // An answer about 901 while the card shows 900 must change nothing, so 甲 is still expected.
  answer({ user_id: 901, nickname: '乙' })
  expect(texts()).toEqual(expect.arrayContaining(['甲', '31', '匹配中']))
  expect(titleEffects()).toBe(1)
  const asked = GameSocket.last.sent.length
  card(own)
  expect(texts()).toEqual(expect.arrayContaining(['我', '12', '在线']))
  // The own card carries no title effect and sends no request: the count stays what it was before
  // opening.
  expect([titleEffects(), GameSocket.last.sent.length]).toEqual([0, asked])
  card(other)
  expect(texts()).not.toContain('我')
})

test('a card offers what can be done about the player', async () => {
  const { card, buttons } = await start()
  const at = (who: Parameters<typeof card>[0]) => {
    card(who)
    return buttons()
  }
  GameCore.isNative = true
  expect(at(own)).toEqual(['details'])
  // Opening with isCheck false leaves out 'details', the one difference from a plain id for a
  // stranger.
  expect(at({ id: other, isCheck: false })).toEqual(['add', 'chat', 'block', 'report'])
  SocialDataMgr.instance.updateSocialDataByID(other, null, USER_GAME_STATUS_FREE)
  expect(at(other)).toEqual(['details', 'delete', 'chat', 'block', 'report'])
  const table = TableDataMgr.instance
  // Being host of the table is what lets 'kick' appear, for a spectator who is no judge.
  table.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3, host_user_id: own })
  for (const is_judge of [false, true]) {
    table.spectatorList = [new cmsg.CNotifyTableSpectatorEnter.Spectator({ user_id: other, is_judge })]
    expect(at(other).includes('kick')).toBe(!is_judge)
  }
  const social = SocialDataMgr.instance
  social.removeSocialData(other)
  GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, SocialDataType.All, true)
  table.deleteSpectator(other)
  // The card is not opened again here: it must follow the changed lists by itself, turning
  // 'delete' back into 'add'.
  expect(buttons()).toEqual(['details', 'add', 'chat', 'block', 'report'])
})
