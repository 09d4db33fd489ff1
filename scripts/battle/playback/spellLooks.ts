import { seatNode, seatOf } from '#battle/seats/seatOf'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { messageHold } from '#battle/state/messageHold'
import type { Node } from '#engine'
import type { GameAnimateMgr } from './GameAnimateMgr'

interface Scene {
  effects: GameAnimateMgr
  caster: number
  /** Whose it is. */
  seat: Node
  card: Card
  targets: readonly number[]
}

interface Look {
  /** The battle goes on while it plays. */
  along?: (scene: Scene) => void
  /** The battle waits for its end. Nothing would report that if it did not play: then the answer is false. */
  first?: (scene: Scene, done: () => void) => boolean | undefined
}

const appleTmpl = 36

/** The battle waits; without targets there is nothing to see. */
const before = (play: (scene: Scene, done: () => void) => void): Look => ({
  first(scene, done) {
    if (scene.targets.length === 0) return false
    play(scene, done)
  },
})

/** What equipment looks like when its spell is used; most spells have no look of their own. */
const looks: Readonly<Record<number, Look>> = {
  [SpellIds.SHERIGONG]: before(({ effects, seat, targets, card }, done) =>
    effects.useSheriGongSpell(seat, targets, done, card.is_dynamic),
  ),
  [SpellIds.YONGHENGZHIQIANG]: before(({ effects, seat, targets, card }, done) =>
    effects.useYongHengZhiQiang(seat, card.tmplId, targets, done, card.is_dynamic),
  ),
  [SpellIds.QIEQUZHIREN]: before(({ effects, seat, targets, card }, done) =>
    effects.useQieQuZhiRen(seat, card.tmplId, targets, done, card.is_dynamic),
  ),
  [SpellIds.PANDUOLAMOHE]: before(({ effects, seat, targets, card }, done) =>
    effects.usePanduolaMohe(seat, targets, done, card.is_dynamic),
  ),
  /** Strikes a single target that is slower than its owner. */
  [SpellIds.JGB]: {
    first({ effects, caster, targets, card }, done) {
      const target = targets.length === 1 ? BattleMgr.getRoleById(targets[0]!) : null
      const owner = BattleMgr.getRoleById(caster)
      const seat = target && owner && target.speed < owner.speed ? seatOf(target.id) : null
      if (!seat) return false
      effects.useEffectedSpellSpine(seat.node, card.tmplId, done, seat.isLeftDir ? -1 : 1, card.is_dynamic)
    },
  },
  /** Only the animated card; the plain one throws a projectile. */
  [SpellIds.ZHUSHENHUANGHUN]: {
    first({ effects, card }, done) {
      if (!card.is_dynamic) return false
      effects.playMRHJDynamic(card.tmplId, done)
    },
  },
  [SpellIds.PILIQUANZHANG]: {
    along: ({ effects, seat, card }) => effects.handleWeaponEquip(seat, card.tmplId, false, card.is_dynamic),
  },
  [SpellIds.BUTIANSHI]: {
    along: ({ effects, seat, card }) => effects.useEquipSpellSpine(seat, card.tmplId, card.is_dynamic),
  },
  [SpellIds.MOJINZHIHUANG]: {
    along({ effects, card, targets }) {
      for (const id of targets) {
        const target = seatNode(id)
        if (target) effects.useEffectedSpellSpine(target, card.tmplId, null, 1, card.is_dynamic)
      }
    },
  },
  // 海王三叉戟
  100167: {
    along: ({ effects, seat, card }) => effects.useEffectedSpellSpine(seat, card.tmplId, null, 1, card.is_dynamic),
  },
}

/** `done` runs when the battle may go on. The answer tells whether the battle waits for what is shown. */
export function handleAnimate(
  effects: GameAnimateMgr,
  spell: Spell,
  caster: number,
  targets: readonly number[],
  done: () => void,
): boolean {
  const seat = seatNode(caster)
  const card = BattleMgr.getGamecardById(spell.cardId)
  const scene = seat && card ? { effects, caster, seat, card, targets } : null
  const look = looks[spell.id]
  if (scene && look?.first) {
    const release = messageHold.take()
    const end = () => {
      release()
      done()
    }
    const isShown = look.first(scene, end) !== false
    if (!isShown) end()
    return isShown
  }
  done()
  if (scene) look?.along?.(scene)
  const role = BattleMgr.getRoleById(caster)
  if (role && spell.id === SpellIds.JINGONG_SCENE) role.playAtk()
  // The apple keeps its owner from dying.
  if (seat && spell.id === SpellIds.HUANGJINPINGGUO_UNDEAD) effects.handleWeaponEquip(seat, appleTmpl, false)
  return false
}
