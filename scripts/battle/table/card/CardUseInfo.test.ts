/*
 * Checks what CardUseInfo shows on a card once a notice about its use or its move has come in. A
 * real battle with three seats supplies roles and zones, and the component comes from its prefab,
 * so the layout's wiring is tested too. `told` reads the source head, target head and converted
 * name as one triple, with false for a part that is switched off.
 */
import { expect, test } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { gameconf, type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { CardUseInfo } from './CardUseInfo'

const attackTmpl = 78
const { JINGONG, JINGONG_SCENE, ENZE } = SpellIds

/** Heroes 1, 2 and 3 sit at the table. */
async function startUse() {
  await startWidgets()
  const battle = await startBattle({ seats: 3 })
  // The head pictures are named by hero, so giving each role its own id as hero makes
  // 'hero_head/2' mean role 2. A role without a hero would show a seat badge instead.
  for (const role of BattleMgr.roles) role.hero_id = role.id
  const info = createPrefabNode('prefabs/game/cardUseInfo')!.need(CardUseInfo)
  return {
    ...battle,
    info,
    /** Who did it, to whom, and as what the card was played. */
    told: () => [
      info.srcHeroNode.active && info.srcHeroImg.resName,
      info.arrowNode.active && info.tarHeroImg.resName,
      info.convertView.node.active && info.convertView.targetLabel.text,
    ],
  }
}

test.each([
  ['on another hero', [2], JINGONG, ['hero_head/1', 'hero_head/2', false]],
  ['on its user', [1], JINGONG, ['hero_head/1', false, false]],
  ['on two heroes', [2, 3], JINGONG, ['hero_head/1', false, false]],
  ['as another one', [2], JINGONG_SCENE, ['hero_head/1', 'hero_head/2', '【进攻】']],
] as const)('a card that is used %s', async (_, targets, spell_id, expected) => {
  const { info, told, deal } = await startUse()
  const card = deal(attackTmpl)
  const use: Init<logicmsg.CNotifyUseCard> = {
    src_role_id: 1,
    spell_id,
    cards: [{ id: card.id }],
    targets: targets.map(target_id => ({ target_id })),
    is_combo: true,
  }
  info.setUseCard(new logicmsg.CNotifyUseCard(use))
  expect(told()).toEqual(expected)
  expect(info.comboNode.active).toBe(true)
})

test('a card that is given away shows who gets it', async () => {
  const { info, told, role } = await startUse()
  const to_zone_id = role(3).getZoneIdByType(gameconf.CardZoneType.CZTHand)
  // Role 1 moves the card, yet the zone belongs to role 3, whose head is expected.
  info.setMoveCard(new logicmsg.CNotifyMoveCard({ from_spell: ENZE, data: { to_zone_id } }), 1)
  expect(told()).toEqual(['hero_head/3', false, false])
})
