/*
 * Plays the end of the third battle, in which a boss replaces the fallen enemy, wounds the player
 * and is beaten by two friends. initStoryBoss sets scene.boss and initStoryTeamer sets
 * scene.friends, which the friends' attacks rely on. A friend's strike and its damage are separate
 * functions: battle3 strikes at the end of one step and takes the life at the beginning of the
 * next.
 */
import { takeSeat } from '#battle/scripted/scriptedBattle'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { SpellIds } from '#battle/spells/SpellIds'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { Align, type Node, Opacity } from '#engine'
import { gameconf } from '#schema/messages'
import { fadeIn } from '#ui/motion/tweens'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { guideWaitAndNext, strikeWithLegend } from './actions'
import type { GuideScene } from './GuideScene'

const { DTPhysical, DTSpell } = gameconf.DamageType
/**
 * The figures fit the story: a player with 24 life is left with 24 - 18 = 6, and the friends'
 * blows of 7 and 5 use up the boss's 12 exactly.
 */
const boss = { hero: 10001, hp: 12, atk: 18, shield: 99 }
const friends = [
  { hero: 61, attributes: [10, 10, 10] },
  { hero: 62, attributes: [5, 10, 5] },
]

export function initStoryBoss(scene: GuideScene): void {
  const { table, stackCardContainer, battleInfo } = scene
  stackCardContainer.clearCards()
  table.showCombo(-1)
  battleInfo.hideComboAndMainAttri()
  scene.boss = seatBoss(scene)
  guideWaitAndNext(scene)
}

/** He takes the place of the enemy who just fell. */
function seatBoss({ table, enemyHero }: GuideScene): HeroCardComp | null {
  const { enemy } = table
  const card = createPrefabNode('prefabs/game/boss')?.need(HeroCardComp)
  if (!card) return null
  const { node: place } = enemyHero
  // The role of the enemy stays and gets a new card. He must be alive again, and the old card must
  // stop listening to him, before he receives the boss's life.
  enemy.isDead = false
  enemy.offAll(enemyHero)
  place.active = false
  // Inserting at the old index keeps the boss where the enemy stood among the siblings.
  place.parent!.addChild(card.node, place.index)
  card.node.scale = place.scale
  card.node.add(Align, { top: place.get(Align)?.top }).apply()
  // What he can do is told by the story.
  card.node.find('info')!.active = false
  if (card.cardCountArea) card.cardCountArea.node.active = false
  enemy.isBoss = true
  // Bound to the same role, the card shows whatever later changes the table makes to table.enemy.
  card.roleId = enemy.id
  const attributes = HeroDataMgr.getHeroCard(boss.hero)?.DefaultStats?.map(({ Value }) => Value)
  table.seat(enemy, boss.hero, [boss.hp, boss.atk], attributes)
  card.countHp()
  card.updateShieldUI(SpellIds.BUFF_SHIELPHYCS, boss.shield)
  card.node.add(Opacity)
  fadeIn(card.node)
  return card
}

export function guideBossAtk(scene: GuideScene): void {
  const { table, stepCards } = scene
  table.aim(table.seatOf(table.enemy), table.seatOf(table.self))
  table.play(stepCards, table.enemy)
  scene.later(0.3, () => {
    // The loss comes 0.3 after the card is played, and the step goes on only after that.
    table.change(table.self, -boss.atk, DTPhysical)
    guideWaitAndNext(scene)
  })
}

export function initTeamerDialog(): void {
  WinMgr.showWin(WinMgr.GuideDialogWin, WinMgr.None, friends[0]!.hero, friends[1]!.hero)
}

function seatFriend(scene: GuideScene, place: number): Node | null {
  const { hero, attributes } = friends[place]!
  const seat = createPrefabNode('prefabs/game/hero')
  if (!seat) return null
  // The place keeps the two roles apart: -3 and 3 for the first friend, -4 and 4 for the second.
  const role = takeSeat(-3 - place, 3 + place, 0)
  scene.table.seat(role, hero, [20, 4], attributes)
  role.pubCardCount = 1
  seat.need(HeroCardComp).roleId = role.id
  scene.battleNode.addChild(seat)
  // The first friend sits on the right, the second on the left, further in on native devices.
  const side = place === 0 ? { right: 30 } : { left: GameCore.isNative ? 70 : 30 }
  seat.add(Align, { ...side, centerY: 40 }).apply()
  seat.add(Opacity)
  fadeIn(seat)
  return seat
}

export function initStoryTeamer(scene: GuideScene): void {
  WinMgr.closeTargetWin(WinMgr.GuideDialogWin)
  // A seat that failed stays in the list as null, so 0 and 1 still mean the same friends to
  // strikeWithLegend.
  scene.friends = friends.map((_, place) => seatFriend(scene, place))
  guideWaitAndNext(scene)
}

export function guideTeamer1Attack(scene: GuideScene): void {
  strikeWithLegend(scene, 0, 91023, 'battle/card/card_37/card_37_dynamic', 'effect_card_37')
}

export function guideTeamer2Attack(scene: GuideScene): void {
  strikeWithLegend(scene, 1, 91024, 'battle/card/card_38/card_38big', 'effect_card_38')
}

/**
 * Takes the boss from 12 to 5. There is no call to next, so the step stays until the player goes
 * on.
 */
export function guideZhiLiDamage1({ table }: GuideScene): void {
  table.change(table.enemy, -7, DTSpell)
}

export function guideZhiLiDamage2(scene: GuideScene): void {
  const { table } = scene
  table.change(table.enemy, -5, DTSpell)
  // The step goes on by itself, late enough for the boss to be seen falling.
  scene.next(1.3)
}
