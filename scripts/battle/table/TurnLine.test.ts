import { expect, test, vi } from 'vitest'
import { TableDataMgr } from '#core/TableDataMgr'
import { node, richText, scenes } from '#engine'
import { modes } from '#test/battle'
import { startSeats } from '#test/seats'
import { TurnLine } from './TurnLine'

test('who waits reads how many turns come before his, and about how long they take', async () => {
  const { role, world } = await startSeats({ mode: modes.twoAgainstTwo, seats: 4 })
  const [text, plate, ownPrompt] = [richText('words', { size: 20 }), node('plate'), node('prompt', { active: false })]
  scenes.root.addChild(node('line', {}, plate, text, ownPrompt)).add(TurnLine, { text, plate, ownPrompt })
  let acting = role(1)
  const turnOf = (id: number, secondsLater: number) => {
    world.advance(secondsLater)
    acting.isActioning = false
    acting = role(id)
    acting.isActioning = true
    world.steps(1)
    return text.text.replace(/<[^>]+>/g, '').split('，')[1]
  }
  expect(turnOf(2, 0)).toBe('再过2位轮到你')
  expect(turnOf(3, 8)).toBe('再过1位轮到你（约16秒）')
  role(4).isDead = true
  expect(turnOf(2, 4)).toBe('再过1位轮到你（约12秒）')
  expect(turnOf(3, 8)).toMatch('接下来轮到你')
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  expect(turnOf(2, 8), 'who watches has no turn').toBeUndefined()
})
