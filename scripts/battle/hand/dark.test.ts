/*
 * Checks that whatever cannot be used now tells the player why. The first test plays a real game
 * up to the player's turn and taps everything dark on the table; the later ones set up a small
 * battle with one hindrance at a time and compare the words. Hindrances are put straight into the
 * battle state, so no server answer is needed.
 */
import { expect, test, vi } from 'vitest'
import { SpellComp } from '#battle/hand/spells/SpellComp'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { tellWhyNotCard } from '#battle/state/tellWhy'
import { whyNotPlayed } from '#battle/state/usable'
import { CardComp } from '#battle/table/card/CardComp'
import { BuffEffectType, PhaseType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, scenes } from '#engine'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { startGame } from '#test/battles/tableGame'

/** Cards and active skills that cannot be used now. */
function darkOnes(node: Node): { node: Node; name: string }[] {
  const [card, skill] = [node.get(CardComp), node.get(SpellComp)]
  const isActive = !!SpellDataMgr.getSpellData(skill?.spellId ?? 0)?.IsActive
  // A card must be exactly false here, as a node without a card gives undefined. Passive skills do
  // not count, since there is nothing to tap them for.
  const name = card?.activated === false ? card.card?.name : isActive && !skill!.activated && skill!.spell?.spellName
  const within = node.children.filter(each => each.shown).flatMap(darkOnes)
  return name ? [{ node, name }, ...within] : within
}

test.each([false, true])('what cannot be used says why when it is tapped, on phones: %s', async touch => {
  const { world, game, self, pickHeroes } = await startGame(3, 2, { touch, seed: 8 })
  pickHeroes()
  // Whoever is asked declines, until it is the player's own play phase.
  while (game.waiting[0] !== self || game.battle.phase !== PhaseType.PhaseTypePlay) {
    game.decide(game.waiting[0]!, null)
  }
  world.advance(15)
  // Hints for newcomers lie over the table until they are read.
  scenes.root.find('guidePrompt')!.active = false
  const dark = darkOnes(scenes.root)
  // Without this the test would also pass on a table where nothing is dark.
  expect(dark.length).toBeGreaterThan(1)
  const silent = dark.filter(({ node }) => {
    const before = new Set(world.texts())
    world.tap(node)
    world.advance(0.4)
    // Only a text that was not there before the tap counts, and it must hold a Chinese character:
    // a countdown that moves on to another number is no reason.
    return !world.texts().some(text => !before.has(text) && /\p{Script=Han}/u.test(text))
  })
  expect(silent.map(({ name }) => name)).toEqual([])
})

type Battle = Awaited<ReturnType<typeof startBattle>>

// Templates of the card table
const attack = 78
const defence = 79
const healing = 13
const ban = 9
const spear = 16
const bowOfAnother = 14

/**
 * The mark is a set of bits, so the enum value is shifted into its place.
 */
const lasting = { duration: 2, mark: 1 << logicmsg.CNotifyRoleBuffEffect.Mark.MARK_DURATION }

const used = ({ self }: Battle, spellId: number, more: Partial<logicmsg.CNotifyUpdateSpellData>) =>
  self.setSpellUseData(spellId, new logicmsg.CNotifyUpdateSpellData(more))
const weakness = new logicmsg.CNotifyRoleBuffEffect.Effect({ effect_type: BuffEffectType.WeakNess })
/**
 * One use allowed and one made: the limit is just reached.
 */
const once = { has_use_times_limit: true, max_use_times: 1, used_times: 1 }

test.each<[why: string, reason: RegExp, template: number, hinder?: (battle: Battle, card: Card) => void]>([
  ['a second attack', /每回合限用1次/, attack, battle => used(battle, SpellIds.JINGONG_SCENE, once)],
  ['a weak hero', /虚弱.*无法进攻/, attack, ({ buff }) => buff(91, { effects: [weakness] })],
  ['a silenced hero', /沉默.*还剩2回合/, spear, ({ buff }) => buff(SpellIds.BUFF_SILIENCE, lasting)],
  ['a banned card', /永恒之枪.*封禁.*还剩3回合/, spear, (_, card) => (card.banRemain = 3)],
  ['too few attributes', /需要力量5/, spear, ({ self }) => (self.strength = 4)],
  ['a card of another god', /专属牌/, bowOfAnother],
  ['a card that answers', /防守.*回应/, defence],
  ['nobody to choose', /没有合法的目标.*已受伤/, healing],
  ['no card of the wanted kind', /没有合法的目标.*有构筑牌/, ban],
])('%s is named as the reason', async (_, reason, template, hinder) => {
  const battle = await startBattle()
  // Five is what the spear asks for. The row with strength 4 misses it by one, and the other spear
  // rows fail for their own reason alone.
  battle.self.strength = 5
  battle.deal(attack)
  const card = battle.deal(template)
  BattleMgr.startActive()
  // Comes after free play has begun, so the reason has to be found in the state as it is now.
  hinder?.(battle, card)
  expect(whyNotPlayed(card)).toMatch(reason)
})

test.each([
  [PhaseType.PhaseTypePlay, '上一步还没有完成，请稍候'],
  [PhaseType.PhaseTypeEnd, '现在不是你的出牌阶段'],
])('whoever taps while the table is busy hears whether it is his turn (phase %i)', async (phase, words) => {
  const { self, deal } = await startBattle()
  UserDataMgr.guideData.isFinishAll = true
  const told = vi.spyOn(GameCore, 'addActionInfo')
  // The strength suffices for the spear, so that the phase alone decides between the two answers.
  Object.assign(self, { phase, strength: 5 })
  tellWhyNotCard(deal(spear))
  expect(told).toHaveBeenCalledExactlyOnceWith(words)
})

test('what a question does not take is told what it takes', async () => {
  const { self, role, deal } = await startBattle()
  const [sword, shield] = [deal(attack), deal(defence)]
  const fight = self.getSpell(SpellIds.JINGONG_SCENE)!
  fight.parseAskData([1], 0, 2)
  BattleMgr.startSpellOperate(fight)
  // While the attack is being answered its filter takes the defence and refuses the attack card,
  // naming what it wants instead.
  expect([fight.cardFilter!.isAllow(shield), fight.cardFilter!.refusal(sword)]).toEqual([true, '只能选择【防守】'])
  const { roleFilter } = deal(healing).spell!
  expect(roleFilter!.refusal(role(2))).toContain('已受伤')
  // The same seat gives another reason once its role is dead, although it is still unhurt.
  role(2).isDead = true
  expect(roleFilter!.refusal(role(2))).toContain('已阵亡')
})
