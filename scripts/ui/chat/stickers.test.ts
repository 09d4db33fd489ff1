/*
 * Starts a lobby with a ranked player who owns one item, checks which stickers are unlocked, then
 * touches a locked and an unlocked one and reads what was sent. The steps build on each other: the
 * team must be joined before the button is offered, and the list stays open to the end.
 */
import { expect, test } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import { DynamicEmojiComp } from './DynamicEmojiComp'

const { ChatChannelTable, ChatChannelTeam } = gameconf.ChatChannelType
const { ChatContentTypeSticker } = gameconf.ChatContentType
const me = 7

test('rank or an item unlocks stickers; they go to the table rather than to the team', async () => {
  const { world, server } = await startLobby(
    {
      user: { user_id: me, level: 30, guide_step: 9999 },
      vip_info: { level: 5, active_time: 1 },
      items: [{ item_id: 10070, count: 1 }],
    },
    { touch: true, width: 2000 },
  )
  world.advance(1)
  WinMgr.clear()
  const user = { user_id: me }
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, { team_id: 3, mode_id: 7, leader_user_id: me, user_info: [{ user }] })
  world.steps(2)
  world.tap('social/chat/stickers')
  const stickers = world.need('chatDynamicEmojiView/content').children.map(node => node.need(DynamicEmojiComp))
  expect(stickers.filter(one => one.isCanSend).map(one => one.emojiId)).toEqual([
    1001, 1002, 1003, 1004, 1005, 1006, 1008,
  ])
  // This one is locked, so the touch brings its prompt and sends nothing; touching an unlocked one
  // next puts the prompt away.
  world.tap(stickers[6]!.node)
  expect(world.texts('prompt')).toEqual(['激活圣王获取'])
  world.tap(stickers[0]!.node)
  expect(world.find('prompt')).toBeNull()
  // A function, so that each check reads the last message at that moment.
  const sent = () => server.sent.at(-1)
  expect(sent()).toMatchObject({
    name: 'CReqSendChatMessage',
    message: { channel: ChatChannelTeam, msg: '1001', content_type: ChatContentTypeSticker },
  })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, { table_id: 9, game_mode: 32, user_info: [] })
  world.tap(stickers[0]!.node)
  expect(sent()).toMatchObject({ message: { channel: ChatChannelTable } })
  // The player is still in the team, so the table was preferred to it and not chosen for want of
  // one.
  expect(UserDataMgr.teamData.isInAnyTeam).toBe(true)
})
