// What lies on a battle's table, each thing by itself.

import { MultiSelectComp } from '#battle/hand/choices/MultiSelectComp'
import multiSelectItem from '#battle/hand/choices/multiSelectItem.layout'
import boss from '#battle/scenes/modes/boss.layout'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import hero from '#battle/seats/hero/hero.layout'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import { CardComp } from '#battle/table/card/CardComp'
import card from '#battle/table/card/card.layout'
import { BuffEffectType } from '#common/GameEnum'
import type { Node } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { page, samples } from '../page'
import { buff, lay, modes, sampleBattle } from '../sampleBattle'

/**
 * What a sample card shows. A suit or number left out is not copied, so the card keeps what
 * Card.create gave it.
 */
interface Face {
  template: number
  suit?: number
  num?: number
  dynamic?: boolean
}

const heart: Face = { template: 78, suit: 1, num: 9 }
const spade: Face = { template: 79, suit: 3, num: 13 }

/** A card of the table after something happened to it. */
function shown(face: Face | null, happen: (view: CardComp) => void = () => {}, isBuild = false): Node {
  const made = card()
  const view = made.need(CardComp)
  view.enableSelectedBorder = true
  // No face means null goes to the view, which is how the samples of card backs are made;
  // `isBuild` then tells the two backs apart. With a face, its values are laid over a new card,
  // and a missing `dynamic` becomes false.
  view.init(
    face && Object.assign(Card.create(0, face.template), { ...face, is_dynamic: !!face.dynamic }),
    true,
    true,
    isBuild,
  )
  // Waits until the caller has had time to put the card on the page, so the change happens to a
  // card that is set up and in view.
  view.after(0.1, () => happen(view))
  return made
}

const { CZTEquip, CZTJudge } = gameconf.CardZoneType
/**
 * Picked by the role's id modulo 11 unless the caller names a hero: id 1 gets 13, and id 11 starts
 * again with 62.
 */
const heroes = [62, 13, 31, 10, 16, 21, 24, 28, 33, 34, 36]

/** The role gets its card and hero; what happens to it comes a moment later. */
function seated(
  role: RoleData,
  happen: (role: RoleData, card: HeroCardComp) => void = () => {},
  hero_id = heroes[role.id % heroes.length]!,
): Node {
  // The layout is chosen here once, so `isBoss` must be set on the role before this is called.
  const made = role.isBoss ? boss() : hero()
  const card = made.need(HeroCardComp)
  card.roleId = role.id
  role.hero_id = hero_id
  // Full health is whatever the role has now, so it starts unhurt; a state that lowers `hp` later,
  // such as 2 for the dying one, then shows as a loss.
  Object.assign(role, { maxHp: role.hp, strength: 6, intellect: 8, speed: 5, pubCardCount: 4, buildCardCount: 2 })
  role.mainStat = role.id % 3
  // The timer belongs to the card. The states run after the hero and numbers above are set, so
  // they may override them.
  card.after(0.1, () => happen(role, card))
  return made
}

/**
 * Makes one role more than there are states and leaves the first out: state 0 happens to roles[1].
 * With cells of 260, six seats fit in a row, so twelve states take two rows.
 */
function seats(mode: number, states: [string, Parameters<typeof seated>[1]][]): Node {
  const roles = sampleBattle(states.length + 1, mode)
  return samples(
    260,
    420,
    states.map(([caption, happen], i) => [caption, seated(roles[i + 1]!, happen)]),
  )
}

/**
 * The pages hold functions, so a sample battle is set up when its page is built and not when this
 * module loads. That matters because the battle's state is shared through BattleMgr: a battle made
 * on loading would be replaced by the next one.
 */
export default [
  page('battle/seats', () =>
    seats(modes.duel, [
      [
        'rich',
        role => {
          lay(role, CZTEquip, 16, 14, 23)
          lay(role, CZTJudge, 9)
          buff(role, 1, { wait_turn: 1 })
          buff(role, 44, { stack: 3 })
          role.startWait(30)
        },
      ],
      ['its turn', role => (role.isActioning = true)],
      ['can be chosen', (_, card) => Object.assign(card, { isGuide: true, activate: true }).updateActiveAndSelect()],
      [
        'chosen for an attack',
        (role, card) => {
          // The flags and the role's selection come first, so that the one update after them finds
          // them all.
          Object.assign(card, { isGuide: true, activate: true })
          role.setSelected(true)
          card.updateActiveAndSelect(true)
        },
      ],
      ['cannot be chosen', role => (role.activate = false)],
      [
        'shielded, in a combo',
        (role, card) => {
          buff(role, 26, { stack: 3 })
          buff(role, 36, { stack: 2 })
          card.comboCount = 4
        },
      ],
      ['hurt and dying', role => Object.assign(role, { hp: 2, dying: true })],
      ['fallen', role => (role.isDead = true)],
      [
        'sealed',
        role =>
          buff(role, 1, {
            effects: [new logicmsg.CNotifyRoleBuffEffect.Effect({ effect_type: BuffEffectType.Block })],
          }),
      ],
      ['face down', role => Object.assign(role, { isFaceDown: true, hpLost: 3 })],
      ['left alone', role => (role.playerState = 2)],
      ['attribute awakes', (_, card) => card.playMainStatSpine(true)],
    ]),
  ),
  ...Object.entries(modes).map(([name, mode]) =>
    page(`battle/seats, ${name}`, () => {
      const roles = sampleBattle(4, mode)
      // Has to come before the seats are made below, as `seated` chooses the boss layout by it.
      if (mode === modes.boss) roles[3]!.isBoss = true
      // Runs as the delayed step of `seated`, so the role is turned face down after its card has
      // been set up.
      const hide = (role: RoleData) => {
        Object.assign(role, { isFaceDown: true, hpLost: 2 })
        role.removeGuessForce(4)
      }
      const isHidden = (role: RoleData) => mode === modes.boss && !role.isBoss && !role.isSelf
      // The 0 is passed on purpose: a default is taken for undefined alone, so a hidden role keeps
      // hero 0 instead of getting one from the list.
      const made = roles.map(role => (isHidden(role) ? seated(role, hide, 0) : seated(role)))
      // Cells of 380 give floor(1560 / 380) = 4 columns, so the four seats stand in one row with
      // room for twice their size.
      return samples(
        380,
        800,
        made.map((seat, i) => [`seat ${i + 1}`, Object.assign(seat, { scale: 2 })]),
      )
    }),
  ),
  page('battle/cards', () =>
    samples(190, 290, [
      ['heart', shown(heart)],
      ['spade', shown(spade)],
      ['built', shown({ template: 14 })],
      ['living', shown({ template: 28, dynamic: true })],
      ['public back', shown(null)],
      ['built back', shown(null, undefined, true)],
      ['cannot be used', shown(heart, view => (view.activated = false))],
      ['selected', shown(spade, view => (view.selected = true))],
      ['forbidden', shown(heart, view => (view.banRemain = 2))],
      ['played as another', shown(heart, view => view.updateConvertData('防御'))],
      ['asked for', shown(spade, view => (view.isTeamRequested = true))],
      ['suggested', shown(heart, view => view.updatePromptNode(true))],
      ['fits the combo', shown(heart, view => view.updateComboSpine(true))],
      ['main stat', shown(heart, view => view.updateMainStauSpine(true))],
      ['won', shown(spade, view => (view.duelResult = 1))],
      ['lost', shown(heart, view => (view.duelResult = 2))],
      ['drawn', shown(heart, view => (view.duelResult = 3))],
      ['judged', shown(heart, view => view.playJudgeResult(1))],
      ['made by a boss', shown({ template: 79 }, view => view.playBossVirtual(true, () => {}))],
      ['not judged', shown(heart, view => view.playJudgeResult(2))],
    ]),
  ),
  page('battle/options', () => {
    // Must run before `selfRole` is read in the next line, since it sets up the battle that
    // BattleMgr then holds.
    const [self] = sampleBattle(2)
    const strength = BattleMgr.selfRole!.getSpell(SpellIds.LILIANG)!
    const option = (mainStat: number, data: number, isBest = false) => {
      // The options share this one role, so its main stat is set just before an option takes its
      // label and data. Afterwards the role keeps the value of the last option, which is 1.
      self!.mainStat = mainStat
      const made = multiSelectItem()
      const view = made.need(MultiSelectComp)
      // 0 raises, 1 lowers and 2 swaps; the swap alone is marked as a recast.
      view.setData({ spell: strength, data, label: strength.getCardSpellUseLabel(data), isRecast: data === 2 })
      view.after(0.1, () => isBest && view.showFocusSpine())
      return made
    }
    return samples(190, 120, [
      ['raise', option(0, 0)],
      ['lower', option(0, 1)],
      ['swap', option(0, 2)],
      ['best: raise', option(0, 0, true)],
      ['swap what matters little', option(1, 2)],
      ['best: swap', option(1, 2, true)],
    ])
  }),
]
