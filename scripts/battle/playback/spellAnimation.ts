import { seatNode } from '#battle/seats/seatOf'
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { messageHold } from '#battle/state/messageHold'
import { type Done, finish } from '#common/HandlerData'
import { loop, type Point } from '#engine'
import { gameconf } from '#schema/messages'
import type { GameAnimateMgr } from './GameAnimateMgr'
import { tale } from './tale'

const { ClientAnimationType } = gameconf

export interface SpellUse {
  type: gameconf.ClientAnimationType
  caster: number
  targets: readonly number[]
  spell?: Spell | null
  /** The card that acts, where the spell is that of a card. */
  cardId?: number
  /** When the animation and its wait are over; at once when there is none. */
  done?: Done
}

/** Shows what a card or a spell does at one moment of its use, and lets later notices wait for it. */
export class SpellAnimation {
  constructor(
    private readonly animate: GameAnimateMgr,
    /** In world space, when the centre shows the card. */
    private readonly placeOfCard: (cardId: number) => Point | null,
  ) {}

  play(use: SpellUse): void {
    const card = BattleMgr.getGamecardById(use.cardId ?? 0)
    if (card) this.playCard(card, use)
    else if (use.spell) this.playSpell(use.spell, use)
    else finish(use.done ?? null)
  }

  private playCard(card: Card, { type, caster, targets, done = null }: SpellUse): void {
    const moment = card.getAnimationParam(type)
    if (!moment) {
      finish(done)
      return
    }
    const start = this.placeOfCard(card.id) ?? placeOfSeat(caster)
    // What somebody puts on is not thrown at him.
    const thrown = type === ClientAnimationType.CATUseCardMoveToEquip ? 0 : card.spell?.ballisticAnimateType
    this.shoot(thrown ?? 0, start, targets, () => {
      const seat = seatNode(caster)
      if (seat) this.animate.playUseCard(card.tmplId, seat, targets, start, card.is_dynamic)
      wait(moment.WaitTime ?? 0, done)
    })
  }

  private playSpell(spell: Spell, { type, caster, targets, done = null }: SpellUse): void {
    if (!spell.getAnimationParam(type)) {
      finish(done)
      return
    }
    this.shoot(spell.ballisticAnimateType, placeOfSeat(caster), targets, () => {
      spell.handleAnimate(caster, targets, done)
    })
  }

  /** One projectile for each target; all land together. */
  private shoot(type: number, start: Point, targets: readonly number[], landed: () => void): void {
    if (!type || targets.length === 0) {
      landed()
      return
    }
    const release = messageHold.take()
    const last = () => {
      landed()
      release()
    }
    targets.forEach((id, i) => {
      this.animate.playBallistic(type, start, placeOfSeat(id), i === targets.length - 1 ? last : null)
    })
  }
}

/** Later notices wait, too. */
function wait(milliseconds: number, done: Done): void {
  if (milliseconds <= 0 || tale.tempo === 0) {
    finish(done)
    return
  }
  const release = messageHold.take()
  loop.after((milliseconds / 1000) * tale.tempo, () => {
    finish(done)
    release()
  })
}

/** In world space. */
export function placeOfSeat(roleId: number): Point {
  return seatNode(roleId)?.toWorld(0, 0) ?? { x: 0, y: 0 }
}
