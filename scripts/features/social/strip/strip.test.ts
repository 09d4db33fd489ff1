/*
 * Runs the strip inside a started lobby and feeds it through server notices, the way chat reaches
 * the client. The helper enter() starts the lobby, closes its windows and returns functions to say
 * a line and to read the rows. The tests cover which lines are listed, where the list scrolls to,
 * how the ticker text fits its frame, and how long trumpet calls stay.
 */
import { expect, test } from 'vitest'
import { RichText } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, type gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import { ChatLobbyView } from './ChatLobbyView'

const { ChatChannelWorld, ChatChannelTeam } = gameconf.ChatChannelType

async function enter(shape = { width: 2000, height: 900 }) {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } }, { touch: true, ...shape })
  world.advance(1)
  WinMgr.clear()
  world.steps(2)
  // The given line is spread last, so a test can replace the default channel or sender; without
  // that it is the world channel and user 5.
  const say = (line: Init<gamedef.ChatMessage>) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, {
      chat_message: { channel: ChatChannelWorld, sender: { user_id: 5, nickname: '云' }, ...line },
    })
  const strip = world.need('social/strip').need(ChatLobbyView)
  // Reads the rows anew at each call, so it must be called after the change that is to be checked.
  const lines = () => strip.ctrl.items.map(row => row.getDeep(RichText)!.plain)
  return { world, strip, say, lines }
}

test('the lobby lists what was said, and the last three lines when it is there again', async () => {
  const { world, strip, say, lines } = await enter()
  expect(lines()).toEqual([expect.stringContaining('您已加入综合频道')])
  for (const msg of ['<b>一</b>', '二', '三', '四']) say({ msg })
  say({ channel: ChatChannelTeam, content_type: 1, msg: '1001' })
  // Row 0 is the notice of having joined. The tags of the first message stand in the plain text,
  // so a player's markup is shown as typed and not applied.
  expect(lines().slice(1, 3)).toEqual(['【世界】云：<b>一</b>', '【世界】云：二'])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  WinMgr.clear()
  world.steps(2)
  // Once the bag has covered the lobby and is closed, the list holds three rows; neither the
  // joining notice nor the team line is among them.
  expect(lines().map(line => line.slice(-1))).toEqual(['二', '三', '四'])
  const { offset, max } = strip.ctrl.scrollView
  expect(offset.y).toBe(max.y)
})

test('a line that is longer than the strip is read from its beginning, and later ones still follow it', async () => {
  const { strip, say } = await enter()
  const { scrollView } = strip.ctrl
  // Rows lie at negative y below the top of the content, so the negated y of the last row is the
  // scroll offset that puts its beginning at the upper edge.
  const top = () => -strip.ctrl.items.at(-1)!.y
  for (const msg of ['很长'.repeat(30), '更长'.repeat(40)]) {
    say({ msg })
    expect(scrollView.offset.y).toBe(top())
    // Less than the maximum means that part of the long line is still below the view.
    expect(top()).toBeLessThan(scrollView.max.y)
  }
  say({ msg: '短' })
  expect(scrollView.offset.y).toBe(scrollView.max.y)
})

test('what was just said stays within its frame', async () => {
  const { world, say } = await enter()
  say({ msg: '很长'.repeat(30), sender: { user_id: 5, nickname: '奥林匹斯山的外卖' } })
  world.advance(0.2)
  const text = world.need('strip/news/text').need(RichText)
  expect(text.node.height - 2 * text.textY).toBeLessThan(world.need('strip/chat').height)
})

test('a small phone shows what was just said, not only by whom', async () => {
  const { world, say } = await enter({ width: 800, height: 360 })
  say({ msg: '很长'.repeat(30), sender: { user_id: 5, nickname: '奥林匹斯外卖' } })
  world.advance(0.2)
  expect(world.need('strip/news/text').need(RichText).lineCount).toBe(2)
})

test('calls with the trumpet follow each other, faster while others wait', async () => {
  const { world, strip, say } = await enter()
  for (const msg of ['一', '二', '三']) say({ msg_type: gameconf.ChatMsgType.ChatMsgSpeaker, msg })
  // Gives false once the banner is hidden, which also ends the counting loop after the last call.
  const shown = () => strip.trumpetLobbyView.node.active && strip.trumpetLobbyView.lbText.plain
  const seconds = ['一', '二', '三'].map(msg => {
    let steps = 0
    for (; shown() === `[云]：${msg}`; steps++) world.steps(1)
    // Sixty steps make one second.
    return steps / 60
  })
  // The first call starts with nothing behind it and holds 3 seconds, the second has the third
  // waiting and holds 1.5, the third is alone again. Fading in for 0.2 and out for 0.1 adds 0.3,
  // so 3.3, 1.8 and 3.3 are expected.
  for (const [i, hold] of [3, 1.5, 3].entries()) expect(seconds[i]).toBeCloseTo(hold + 0.3, 1)
  expect(shown()).toBe(false)
})
