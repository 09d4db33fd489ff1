import { onTestFinished } from 'vitest'
import { serverAnswers } from '#battle/notices/serverAnswers'
import type { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import { beginBattle, makeCard, takeSeat } from '#battle/scripted/scriptedBattle'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'

import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { TableDataMgr } from '#core/TableDataMgr'
import { Node } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'

const { CardZoneType } = gameconf

/** Ids of the mode table, by what is played. */
export const modes = { rps: 1, duel: 4, identity: 5, twoAgainstTwo: 6, boss: 10 }

/** Stands where a role sits, and remembers how its hero moved. */
class ShownSeat {
  readonly node = new Node()
  readonly forceSp = { node: new Node() }
  isLeftDir = false
  readonly played: string[] = []
  play(): void {}
  playHero = (path: string) => this.played.push(path)
}

/** A battle of which the server has told seats and heroes. The player, 7, sits in seat 1, whose role is 1. */
export async function startBattle({ mode = modes.duel, seats = 2, heroId = 1 } = {}) {
  shipTables()
  const socket = await newDevice()
  logIn()
  TableDataMgr.instance.gameMode = mode
  beginBattle(serverAnswers)
  onTestFinished(() => {
    BattleMgr.clear()
    TableDataMgr.instance.gameMode = 0
  })
  for (let seat = 1; seat <= seats; seat++) takeSeat(seat, seat, 6 + seat)
  for (const role of BattleMgr.roles) {
    role.hero_id = heroId
    role.maxHp = role.hp
  }

  return {
    self: BattleMgr.selfRole!,
    role: (id: number) => BattleMgr.getRoleById(id)!,
    /** What the client asked of the server, newest last. */
    sent: socket.sent,

    /** A card lies in a zone of the role. */
    deal(templateId: number, { role = 1, zone = CardZoneType.CZTHand, suit = 0, num = 0 } = {}): Card {
      const card = makeCard(templateId, { suit, num })
      const place = BattleMgr.getRoleById(role)!.getZoneIdByType(zone)
      BattleMgr.cards.set(place, [...(BattleMgr.getCardIdsByZone(place) ?? []), card.id])
      card.zone = BattleMgr.getZoneData(place)!
      if (zone === CardZoneType.CZTHand) BattleMgr.getRoleById(role)!.updatePubCount(card.category === 1 ? 1 : 0)
      return card
    },

    buff(buff_id: number, more: Partial<logicmsg.CNotifyRoleBuffEffect> = {}): void {
      const id = 1 + BattleMgr.selfRole!.getAllBuffer().length
      const notice = { id, type: logicmsg.CNotifyRoleBuffEffect.UpdateType.UPDATE, role_id: 1, buff_id, ...more }
      BattleMgr.getRoleById(notice.role_id)!.updateBuff(new logicmsg.CNotifyRoleBuffEffect(notice))
    },

    seatCard(roleId: number): ShownSeat {
      const shown = new ShownSeat()
      BattleMgr.getRoleById(roleId)!.heroCard = shown as unknown as HeroCardComp
      return shown
    },

    /** The names of the effects that were started. */
    effects(): string[] {
      const started: string[] = []
      BattleMgr.animateMgr = new Proxy({} as GameAnimateMgr, { get: (_, name) => () => started.push(String(name)) })
      return started
    },
  }
}

export type TestBattle = Awaited<ReturnType<typeof startBattle>>

/** Selects them as the player does. */
export function select({ cards = [], roles = [] }: { cards?: readonly Card[]; roles?: readonly number[] }): void {
  BattleMgr.selectedCardIds.splice(0, Number.POSITIVE_INFINITY, ...cards.map(card => card.id))
  BattleMgr.selectedRoleIds.splice(0, Number.POSITIVE_INFINITY, ...roles)
}
