import { logicmsg } from '#schema/messages'
import { ask, type Steps } from '../rules/asks'
import type { Battle } from '../state/Battle'
import type { Role } from '../state/Role'
import { HeroPick, type Pools, poolsOf, revealHeroes, type Seats } from './pick'

const BAN_SECONDS = 20

interface Ban {
  owner: Role
  hero: number
}

/** Seat after seat bans heroes of its foes. Answers with what is left to choose from. */
export function* banHeroes(battle: Battle, pools: Pools, count: number): Steps<Pools> {
  const left = new Map(pools)
  const list_data = [...left].map(([role, hero_id]) => ({ user_id: role.user_id, hero_id }))
  battle.tell(logicmsg.CNotifyBanHeroList, { list_data })
  const bans: logicmsg.CNotifyBanHeroResult.Data[] = []
  for (let i = 0; i < count; i++) {
    for (const role of battle.roles) {
      const { owner, hero } = yield* askBan(battle, role, left)
      left.set(
        owner,
        left.get(owner)!.filter(each => each !== hero),
      )
      const ban = { user_id: owner.user_id, hero_id: hero, op_user_id: role.user_id }
      const data = new logicmsg.CNotifyBanHeroResult.Data(ban)
      bans.push(data)
      battle.tell(logicmsg.CNotifyBanHeroResult, { data })
    }
  }
  if (battle.roles.length > 2) battle.tell(logicmsg.CNotifyBanHeroResultList, { list_data: bans })
  return left
}

function askBan(battle: Battle, role: Role, pools: Pools): Steps<Ban> {
  return ask<Ban>({
    roles: [role],
    seconds: BAN_SECONDS,
    read(_, choice) {
      const owner = battle.foes(role).find(each => each.id === choice?.targets?.[0])
      const hero = choice?.hero ?? 0
      // Somebody must be left to fight with.
      const isPossible = owner && pools.get(owner)!.length > 1 && pools.get(owner)!.includes(hero)
      return isPossible ? { owner, hero } : undefined
    },
    idea() {
      const owner = battle.chance.anyOf(battle.foes(role).filter(each => pools.get(each)!.length > 1))
      return { targets: [owner.id], hero: battle.chance.anyOf(pools.get(owner)!) }
    },
    tell(to) {
      battle.tell(logicmsg.CAskBanHero, { role_id: role.id, wait_time: { wait_time: BAN_SECONDS } }, to)
    },
  })
}

/** Two against two with bans: everybody sees every step, and the seats choose one after the other. */
export function* draftHeroes(battle: Battle, seats: Seats, count: number): Steps {
  const pools = yield* banHeroes(battle, poolsOf(seats), count)
  for (const to of battle.roles) {
    const role_hero_list = [...pools].map(([role, heroes]) => {
      const decks = battle.mode.areFriends(role, to) ? seats.get(role)!.decks : []
      return { role_id: role.id, heroes, decks }
    })
    battle.tell(logicmsg.CNotifyRoleSelectHeroList, { role_hero_list }, [to])
  }
  const [a, b, c, d] = battle.roles
  const order = [a!, c!, d!, b!]
  for (const role of order) yield new HeroPick(battle, [role], seats, pools, true)
  revealHeroes(battle, battle.roles)
}
