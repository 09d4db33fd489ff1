import { logicmsg, type MessageType } from '#schema/messages'
import type { Game } from '../Game'
import { tellCombo } from '../rules/combo'
import { tellHero, tellSkills } from '../rules/heroes'
import { layOut } from '../rules/setup'
import { tellUses } from '../rules/uses'
import type { Role } from '../state/Role'

/** Shows a seat the battle as it stands: for players who come back and for spectators. */
export function replay(game: Game, role: Role, show: (type: MessageType, message: object) => void): void {
  const { battle, ask } = game
  battle.aside(show, () => {
    const to = [role]
    layOut(battle, to)
    for (const each of battle.roles) {
      if (each.firstFigure) {
        const { id, firstFigure, figure } = each
        battle.tell(logicmsg.CNotifyRoleFigure, { role_id: id, original_figure: firstFigure, figure }, to)
      }
      if (each.hero) tellHero(battle, each, to)
    }
    for (const each of battle.roles.filter(({ hero }) => hero && battle.isOpen)) {
      battle.tags(each, to)
      tellSkills(battle, each, to)
      for (const buff of each.buffs) battle.tellBuff(buff, false, to)
      for (const spell of each.uses.keys()) {
        const { perTurn, perBattle } = battle.book.spells[spell] ?? {}
        tellUses(battle, each, spell, perTurn, perBattle, to)
      }
      if (each.combo) tellCombo(battle, each, to)
      if (each.isDead) battle.tell(logicmsg.CNotifyAliveState, { id: each.id, is_alive: false }, to)
    }
    if (battle.turn) {
      const role_id = battle.turn.id
      battle.tell(logicmsg.CNotifyGameRound, { round: battle.round }, to)
      battle.tell(logicmsg.CNotifyTurn, { role_id, type: logicmsg.CNotifyTurn.Type.BEGIN }, to)
      battle.tell(logicmsg.CNotifyPhase, { role_id, phase: battle.phase }, to)
    }
    battle.mode.replay?.(battle, to)
    ask?.tell(to)
  })
}
