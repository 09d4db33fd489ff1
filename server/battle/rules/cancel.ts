import { MoveCardType } from '#common/GameEnum'
import { gameconf, logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { move } from './moves'
import { isReadied, wardBuff } from './readied'
import { banId } from './spellIds'

const { CTMagic } = gameconf.CardType
const cancelSeconds = 8
/** Effects that help or hurt less are not worth the only card against them. */
const worthCancelling = 2

const bansOf = (role: Role) => role.hand.cards.filter(card => card.spell === banId)

/** Somebody could hold such a card as far as everybody can see. */
const isPossible = ({ living, pile }: Battle) =>
  living.some(role => bansOf(role).length) || pile.cards.some(card => card.spell === banId)

/** Asks the other side whether it cancels what a public card does to a target. */
export function* isCancelled(battle: Battle, by: Role, card: Card, spell: number, target: Role): Steps<boolean> {
  const { Id, Type } = card.spell === spell ? card.template : conf.templateOf.get(spell)!
  if (Type !== CTMagic || spell === banId || !card.isPublic) return false
  if (!battle.mode.areFriends(by, target) && isReadied(battle, target, wardBuff)) return true
  if (!isPossible(battle)) return false
  const { areFriends } = battle.mode
  // Whoever hides his side is asked as a foe, and asks his friends: sparing them would give him away.
  const areOpen = (role: Role) => areFriends(by, role) && areFriends(role, by)
  const roles = battle.others(by).filter(role => !areOpen(role) && role.publicCards.length)
  if (!roles.length) return false
  const answers = yield {
    roles,
    seconds: cancelSeconds,
    read: (role, choice) => (choice ? bansOf(role).find(each => each.id === choice.card) : null),
    idea(role) {
      if (areFriends(role, by)) return null
      const [ban] = bansOf(role)
      const act = battle.book.spells[spell]?.act
      const worth = act?.worth({ ...by.use(spell, card), judge: role, targets: [target] }) ?? 0
      return ban && worth <= -worthCancelling ? { card: ban.id } : null
    },
    lacks: role => !bansOf(role).length,
    tell(to) {
      const message = {
        waits: roles.map(role => ({ role_id: role.id })),
        target_id: target.id,
        wait_time: cancelSeconds,
        caster_id: by.id,
        card_template_id: Id,
      }
      battle.tell(logicmsg.CAskCancelCardEffect, message, to)
    },
    settles: answer => answer !== null,
  }
  const [role, ban] = ([...answers] as [Role, Card | null][]).find(([, answer]) => answer) ?? []
  if (!role || !ban) return false
  const target_card_data = { caster_id: by.id, card_template_id: Id }
  const targets = [{ target_id: by.id }]
  battle.tell(logicmsg.CNotifyUseCard, {
    src_role_id: role.id,
    spell_id: banId,
    cards: [ban.face],
    targets,
    target_card_data,
  })
  move(battle, [ban], battle.stack, MoveCardType.MoveCardTypeUseCard, { spell: banId, caster: role })
  move(battle, [ban], battle.discard, MoveCardType.MoveCardTypeUseCardDiscard, { caster: role })
  return true
}
