/*
 * Sends the server's messages for an attack in one go and checks in which order the player gets to
 * see their results. The messages must wait while earlier ones are being shown, so blow, verdict
 * and question appear one after the other although they arrive together. When a battle is told
 * again after a reconnect, that waiting falls away.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { AttackResultType } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import { Skeleton, Sprite, scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { logicmsg } from '#schema/messages'
import { startGame } from '#test/battles/tableGame'

const { LOGICMSG_CNOTIFYPHASEWAIT, LOGICMSG_CNOTIFYUPDATEHP, LOGICMSG_CNOTIFYUPDATEPKRESULTDATA } = ProtoBufId
const won = `battle/ui/pk_${AttackResultType.Atk_win}`

/** A table in the middle of the player's turn, and what of an attack is to be seen at the moment. */
async function startAttack() {
  const { pickHeroes, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  const [self, foe] = [BattleMgr.selfRole!, BattleMgr.roles.find(({ isSelf }) => !isSelf)!]
  // Ends the question that is open, so that a later `isActive` can only come from the attack's own
  // messages.
  BattleMgr.endOperate()
  world.advance(1)
  // Names what is visible now, in a fixed order; what is not there drops out as a false value.
  const seen = () => {
    const number = scenes.root
      .find('cardMove')!
      .children.some(node => node.get(Skeleton)?.path === 'battle/animate/hit_num/hit_number')
    const verdict = world.find('results')!.children.some(node => node.active && node.get(Sprite)?.picture === won)
    return [number && 'number', verdict && 'verdict', BattleMgr.isActive && 'question'].filter(Boolean)
  }
  // Verdict, damage and question are told without any time between them, the verdict even before
  // the damage.
  const attack = () => {
    server.tell(LOGICMSG_CNOTIFYUPDATEPKRESULTDATA, {
      role_id: self.id,
      update_type: logicmsg.CNotifyUpdatePKResultData.UpdateType.UPDATE,
      is_win: true,
      dest_role_id: foe.id,
    })
    const hurt = { role_id: foe.id, cur_hp: foe.hp - 3, change_hp: -3, damage_type: 1, src_role_id: self.id }
    server.tell(LOGICMSG_CNOTIFYUPDATEHP, hurt)
    server.tell(LOGICMSG_CNOTIFYPHASEWAIT, {
      role_id: self.id,
      wait_time: 40,
      type: logicmsg.CNotifyPhaseWait.Type.PLAY_CARD,
    })
  }
  return { world, seen, attack }
}

test('a blow is seen before its verdict, and that before the next question', async () => {
  const { world, seen, attack } = await startAttack()
  attack()
  const told: string[] = []
  // Samples three seconds in steps of 0.1 s and notes each thing when it is first seen.
  for (let i = 0; i < 30; i++) {
    for (const one of seen()) if (one && !told.includes(one)) told.push(one)
    world.advance(0.1)
  }
  expect(told).toEqual(['number', 'verdict', 'question'])
})

test.each([
  [true, [true, true, true, false]],
  // It leaves sooner.
  [false, [true, true, false, false]],
])(
  'the messages wait from an attack on until its banner is gone, the player takes part: %s',
  async (isOwn, expected) => {
    const { pickHeroes, server, world } = await startGame(7, 4)
    pickHeroes()
    world.advance(12)
    // Without the player's part only the other roles are left to choose from; otherwise the first
    // two of the table fight.
    const [attacker, target] = BattleMgr.roles.filter(({ isSelf }) => isOwn || !isSelf)
    const { UPDATE } = logicmsg.CNotifyUpdatePKResultData.UpdateType
    const attack = { role_id: attacker!.id, dest_role_id: target!.id, update_type: UPDATE, is_win: true }
    server.tell(LOGICMSG_CNOTIFYUPDATEPKRESULTDATA, attack)
    // The steps add up: the hold is read at 0, 0.5, 0.9 and 1.2 s. With the player it lasts beyond
    // 0.9 s, without him it has ended by then.
    const held = [0, 0.5, 0.4, 0.3].map(seconds => {
      world.advance(seconds)
      return WebSocketMgr.instance.isCaching
    })
    expect(held).toEqual(expected)
  },
)

// No time is advanced after the attack, so the question has to be open as soon as the messages are
// in.
test('a battle that is told again comes to its question at once', async () => {
  const { seen, attack } = await startAttack()
  // The flag is set only while the messages come in, as they are handled within `attack`.
  TableDataMgr.gameIsReconnect = true
  attack()
  TableDataMgr.gameIsReconnect = false
  expect(seen()).toContain('question')
})
