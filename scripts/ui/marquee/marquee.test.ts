/*
 * Checks which announcements appear, in which order, and when they are held back. Some tests hand
 * messages straight to a control of their own; the others start a lobby or a battle table and emit
 * the event there, so the way through the scene is tested too. The expectations read the texts on
 * display, not the state of the control.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { type Node, node, RichText, scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { modes } from '#test/battles/battle'
import { startLobby, startTable } from '#test/battles/scenes'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { MarqueeInfoCtrl } from './MarqueeInfoCtrl'

const { ChatMsgRecruitHero, ChatMsgSpeaker, ChatMsgStopServer, ChatMsgVipUserOnline } = gameconf.ChatMsgType
const { ICR_HERO_RECRUIT, ICR_HERO_SPIRIT_RECRUIT, ICR_RECRUIT_BY_GOLD } = gamedef.ItemChangeReason

async function marquee() {
  const world = await startWidgets()
  const control = scenes.root.addChild(node('marqueeinfo')).add(MarqueeInfoCtrl)
  const tell = (chat_message: Init<gamedef.ChatMessage>) =>
    control.addInfo(new cmsg.CNotifyChatMessage({ chat_message }))
  // A child without a rich text counts as an empty string, so the length is still the number of
  // children.
  const lines = () => control.node.children.map((line: Node) => line.getDeep(RichText)?.text ?? '')
  /** Until the next line has taken its place. */
  const scrollOut = () => {
    // Holds on to the line that is first now and steps until that node is gone. The limit of 2000
    // steps lets a line that never ends fail the test instead of hanging it.
    const [line] = control.node.children
    for (let i = 0; i < 2000 && line?.alive; i++) world.steps(1)
  }
  return { tell, lines, scrollOut }
}

test('the heroes of one draw follow each other; a hero that nobody knows shows nothing', async () => {
  const { tell, lines, scrollOut } = await marquee()
  tell({ msg_type: ChatMsgRecruitHero, param: { heroes: [{ id: 1 }, { id: 99999 }, { id: 2 }] } })
  // Read before scrolling, because the first line is gone afterwards.
  const shown = lines()
  scrollOut()
  shown.push(...lines())
  scrollOut()
  // The param in the markup carries the hero's id, so the ids prove both the order and that 99999
  // left no gap.
  expect(shown.map(text => text.match(/param="(\d+)"/)?.[1])).toEqual(['1', '2'])
  expect(lines()).toEqual([])
})

test("a player's call shows as written, beside the server's line", async () => {
  const { tell, lines } = await marquee()
  tell({ msg_type: ChatMsgSpeaker, sender: { nickname: 'a' }, msg: '<img src="x">\n{1}' })
  tell({ msg_type: ChatMsgStopServer, msg: '<b>维护</b>' })
  // Both are up at once: a call and a server's line do not wait for each other.
  expect(lines()).toHaveLength(2)
  expect(lines()[0]).not.toContain('<img')
  expect(lines()[1]).toBe('<b>维护</b>')
})

test.each([
  ['gods', ICR_HERO_RECRUIT],
  ['things for gold', ICR_RECRUIT_BY_GOLD],
  ['spirits', ICR_HERO_SPIRIT_RECRUIT],
])('lines wait until the player has seen which %s he drew', async (_, change_reason) => {
  const { server, world } = await startLobby()
  const get_items = [{ Id: 300001, Count: 1 }]
  // The items are told first, so that their window is already open when the announcement arrives.
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason, get_items })
  const chat_message = { msg_type: ChatMsgStopServer, msg: '维护' }
  GameCore.emit(GameCore.UPDATEMARQUEE, new cmsg.CNotifyChatMessage({ chat_message }))
  world.advance(0.1)
  expect(world.texts('marqueeinfo')).toEqual([])
  WinMgr.lastPopupWindow?.handleClose()
  world.advance(0.5)
  expect(world.texts('marqueeinfo')).toEqual(['维护'])
})

test('in a battle only the end of the server is told', async () => {
  const { world } = await startTable(modes.duel)
  for (const line of [
    { msg_type: ChatMsgSpeaker, msg: 'hello' },
    { msg_type: ChatMsgStopServer, msg: '维护' },
  ]) {
    GameCore.emit(GameCore.UPDATEMARQUEE, new cmsg.CNotifyChatMessage({ chat_message: line }))
  }
  expect(world.texts('marqueeinfo')).toEqual(['维护'])
})

// Level 8 shows and 7 does not, which fixes the lower bound; the third case shows that even level
// 12 needs an active VIP.
test.each([
  { vip_level: 8, is_vip_active: true, shown: 1 },
  { vip_level: 7, is_vip_active: true, shown: 0 },
  { vip_level: 12, is_vip_active: false, shown: 0 },
])('VIP $vip_level, active $is_vip_active, comes online', async ({ shown, ...sender }) => {
  const { tell, lines } = await marquee()
  tell({ msg_type: ChatMsgVipUserOnline, sender })
  expect(lines()).toHaveLength(shown)
})
