import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import hero from '#battle/seats/hero/hero.layout'
import { BattleMgr } from '#battle/state/BattleMgr'
import { node, scenes } from '#engine'
import type { logicmsg } from '#schema/messages'
import { startWidgets } from '#test/widgets'
import { startBattle } from './battle'

interface Options extends NonNullable<Parameters<typeof startBattle>[0]> {
  touch?: boolean
}

/** A battle whose heroes sit at the table, side by side. */
export async function startSeats({ touch = false, ...options }: Options = {}) {
  const world = await startWidgets(undefined, { touch })
  const battle = await startBattle(options)
  const layer = scenes.root.addChild(node('cardMove'))
  BattleMgr.cardMoveNode = layer
  const started = battle.effects()
  const cards = BattleMgr.roles.map((role, i) => {
    const seat = scenes.root.addChild(Object.assign(hero(), { x: (i - 1) * 200, y: 50 }))
    const card = seat.need(HeroCardComp)
    card.roleId = role.id
    role.hero_id = options.heroId ?? 1
    return card
  })
  world.steps(2)
  return {
    ...battle,
    world,
    layer,
    /** The names of the animation player's effects that were started. */
    started,
    card: (role: number) => cards[role - 1]!,

    /** The first flight of the move that is being shown. */
    get flight() {
      return BattleMgr.cardsMoveFromPos[0]
    },

    /** A card comes into a zone or leaves it. */
    move(way: 'from' | 'to', zoneId: number, data: Partial<logicmsg.MoveCard>): void {
      const notice = { data, from_spell: 0, spell_caster: 0, end_mark: true }
      if (way === 'from') BattleMgr.emit(`from${zoneId}`, data as logicmsg.MoveCard)
      else BattleMgr.emit(`to${zoneId}`, data as logicmsg.MoveCard, notice as logicmsg.CNotifyMoveCard)
    },
  }
}
