/*
 * Feeds role tags into a started battle, one by one through the manager or as a whole map through
 * the seat notice, and checks two results: the fields written on the role and the events heard on
 * BattleMgr. The events land in one shared list in the order of their arrival, so a test compares
 * the whole list and also notices an event too many.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { RoleTagMgr } from './RoleTagMgr'
import * as seats from './seats'

const { RoleTag } = logicmsg
const stat = (value: number, baseValue = value): Init<logicmsg.RoleTagData> => ({ prop_data: { value, baseValue } })

async function listening() {
  const battle = await startBattle()
  const heard: unknown[][] = []
  BattleMgr.on('ROLE_ATTRICHANGED', (role, ...change) => heard.push([role.id, ...change]), heard)
  BattleMgr.on('ROLE_COMBODATA_CHANGED', (role, opened) => heard.push([role.id, 'combo', opened]), heard)
  BattleMgr.on('DAMAGE_UPDATE', () => heard.push(['damage']), heard)
  // Wraps the plain data in a message and sends it without quiet; the seat is role 2 unless a test
  // names another.
  const tag = (id: logicmsg.RoleTag, data: Init<logicmsg.RoleTagData>, role = 2) =>
    RoleTagMgr.instance.updateByTag(battle.role(role), id, new logicmsg.RoleTagData(data))
  return { ...battle, heard, tag }
}

test('a stat is told with its change; the attack shares its number with strength and says so', async () => {
  const { role, heard, tag } = await listening()
  Object.assign(role(2), { atk: 3, speed: 4 })
  tag(RoleTag.ROLE_TAG_ATTACK, stat(3, 2))
  tag(RoleTag.ROLE_TAG_SPEED, stat(2))
  // Attack goes from 3 to 3, so its change is 0 although the base becomes 2; speed goes from 4 to
  // 2, which is −2.
  expect(heard).toEqual([
    [2, 0, 0, true],
    [2, 2, -2],
  ])
  expect(role(2)).toMatchObject({ atk: 3, atkBase: 2, speed: 2, speedBase: 2 })
})

test('many tags at once change the stats quietly, but not a combo', async () => {
  const { role, heard } = await listening()
  seats.onNotifyUpdateRoleTags(
    new logicmsg.CNotifyUpdateRoleTags({
      role_id: 2,
      value: {
        [RoleTag.ROLE_TAG_HP]: { iValue: 5 },
        [RoleTag.ROLE_TAG_STRENGTH]: stat(9),
        [RoleTag.ROLE_TAG_COMBO_DATA]: { combo_data: { is_open: true } },
        13: { iValue: 1 },
      },
    }),
  )
  expect([role(2).hp, role(2).strength]).toEqual([5, 9])
  // HP and strength are written without a word, while the combo is told even in bulk.
  expect(heard).toEqual([[2, 'combo', true]])
})

test('a combo opens once; only the own damage is told', async () => {
  const { role, heard, tag } = await listening()
  const combo = { combo_data: { is_open: true } }
  tag(RoleTag.ROLE_TAG_COMBO_DATA, combo)
  tag(RoleTag.ROLE_TAG_COMBO_DATA, combo)
  tag(RoleTag.ROLE_TAG_DAMAGE_HP, { uValue: 4 })
  tag(RoleTag.ROLE_TAG_DAMAGE_HP, { uValue: 4 }, 1)
  // The second, equal notice finds the role already in its combo, so it is told with false. Damage
  // of role 2 is stored but not told; role 1 is the player.
  expect(heard).toEqual([[2, 'combo', true], [2, 'combo', false], ['damage']])
  expect(role(2).damagePerRound).toBe(4)
})
