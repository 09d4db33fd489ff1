/*
 * Checks the words of TurnLine at a table for two against two: who acts, for whom all wait, and
 * how soon the player's turn comes. startLine builds the line from bare nodes; each test then
 * changes the roles, steps the world and reads the text without its tags.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { node, richText, scenes } from '#engine'
import { cmsg, logicmsg } from '#schema/messages'
import { modes } from '#test/battles/battle'
import { startSeats } from '#test/battles/seats'
import { TurnLine } from './TurnLine'

async function startLine() {
  const table = await startSeats({ mode: modes.twoAgainstTwo, seats: 4 })
  const [text, plate, ownPrompt] = [richText('words', { size: 20 }), node('plate'), node('prompt', { active: false })]
  scenes.root.addChild(node('line', {}, plate, text, ownPrompt)).add(TurnLine, { text, plate, ownPrompt })
  return { ...table, text, line: () => text.text.replace(/<[^>]+>/g, '') }
}

test('among computers, who waits reads how many turns come before his, and about how long they take', async () => {
  const { role, text, world } = await startLine()
  vi.spyOn(UserDataMgr, 'isRobot').mockReturnValue(true)
  let acting = role(1)
  const turnOf = (id: number, secondsLater: number) => {
    // Time passes before the turn changes hands, so secondsLater is the length of the turn that
    // ends here.
    world.advance(secondsLater)
    acting.isActioning = false
    acting = role(id)
    acting.isActioning = true
    world.steps(1)
    // The part after the first comma tells of the player's own turn; without a comma this is
    // undefined.
    return text.text.replace(/<[^>]+>/g, '').split('，')[1]
  }
  // No turn has been measured yet, so no time is given.
  expect(turnOf(2, 0)).toBe('再过2位轮到你')
  // The turn of role 2 took 8 seconds; those of roles 3 and 4 still lie ahead, which makes 16.
  expect(turnOf(3, 8)).toBe('再过1位轮到你（约16秒）')
  role(4).isDead = true
  // The dead role 4 is not counted. Turns of 8 and 4 seconds average 6, and two turns are ahead,
  // which makes 12.
  expect(turnOf(2, 4)).toBe('再过1位轮到你（约12秒）')
  // A string in toMatch need only be contained, so a time may follow the words.
  expect(turnOf(3, 8)).toMatch('接下来轮到你')
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  expect(turnOf(2, 8), 'who watches has no turn').toBeUndefined()
})

test('the line names the one for whom all wait, with his player, and whether he is there', async () => {
  const { role, line, world } = await startLine()
  // Only role 3 gets a nickname, so the other roles are read without a player's name.
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({
    user_info: [{ user_info: { user_id: role(3).userId, nickname: '小明' } }],
  })
  const { heroNameDesc } = role(3)
  // The default of 70 steps is enough for a wait to appear in the line, while 20 are still too
  // few.
  const read = (steps = 70) => {
    world.steps(steps)
    return line()
  }
  role(1).isActioning = true
  role(1).startWait(20)
  expect(read()).toBe(`${role(1).heroNameDesc}正在行动`)
  role(1).endWait()
  role(3).startWait(10)
  // The wait has begun, but the line still names role 1, whose turn goes on.
  expect(read(20), 'most answer at once').toBe(`${role(1).heroNameDesc}正在行动`)
  expect(read()).toBe(`等待${heroNameDesc} 小明回应`)
  role(3).playerState = logicmsg.PlayerState.PLAYER_STATE_DISCONNECTED
  expect(read()).toBe(`等待${heroNameDesc} 小明（掉线）回应`)
  role(3).endWait()
  role(1).isActioning = false
  role(3).isActioning = true
  expect(read()).toBe(`${heroNameDesc} 小明（掉线）正在行动，再过1位轮到你`)
  role(3).playerState = logicmsg.PlayerState.PLAYER_STATE_ESCAPE
  expect(read()).toContain('小明（逃跑）正在行动')
  role(3).playerState = logicmsg.PlayerState.PLAYER_STATE_DISCONNECTED
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  // A spectator reads the bare heroName, hence not the description stored above, and no count of
  // turns follows.
  expect(read(), 'nobody is the one who watches, nor his foe').toBe(`${role(3).heroName} 小明（掉线）正在行动`)
  expect(BattleMgr.selfRole!.heroNameDesc).not.toContain('我')
  role(3).isActioning = false
  for (const id of [1, 3]) role(id).startWait(20)
  // With nobody acting and two waits running, both names stand in one line.
  expect(read(), 'in some modes all choose at once').toMatch(/^等待.+、.+回应$/)
})
