/*
 * Lets seats strike heroes from the pools of their foes before anybody chooses. `Bans.run` asks
 * role after role through `askBan` and shrinks `left`, the pools from which heroes are picked
 * afterwards. Results are kept as well as announced, so `tell` can repeat the whole phase to
 * somebody who comes back. `Draft` runs such bans and then has four seats pick from what is left.
 */
import { logicmsg } from '#schema/messages'
import { ask, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { HeroPick, type Pools, poolsOf, revealHeroes, type Seats, type Wishes } from './pick'

const banSeconds = 20

interface Ban {
  owner: Role
  hero: number
}

/** Seat after seat bans heroes of its foes. */
export class Bans {
  /** What is left to choose from. */
  readonly left: Map<Role, readonly number[]>
  /**
   * The pools as they were before the first ban; `run` replaces the arrays in `left` instead of
   * changing them, so this list stays complete.
   */
  private readonly offered: readonly { user_id: number; hero_id: readonly number[] }[]
  private readonly results: logicmsg.CNotifyBanHeroResult.Data[] = []
  isOver = false

  constructor(
    private readonly battle: Battle,
    pools: Pools,
  ) {
    this.left = new Map(pools)
    this.offered = [...pools].map(([role, hero_id]) => ({ user_id: role.user_id, hero_id }))
  }

  /**
   * Goes `count` times round the table; with 0 it ends at once, with `left` still full.
   */
  *run(count: number): Steps {
    const { battle, left, results } = this
    this.tell()
    for (let i = 0; i < count; i++) {
      for (const role of battle.roles) {
        // Nobody is asked when all foes are down to one hero, since `askBan` would then have
        // nothing to offer.
        if (!bannable(battle, role, left).length) continue
        const { owner, hero } = yield* askBan(battle, role, left)
        left.set(
          owner,
          left.get(owner)!.filter(each => each !== hero),
        )
        const ban = { user_id: owner.user_id, hero_id: hero, op_user_id: role.user_id }
        const data = new logicmsg.CNotifyBanHeroResult.Data(ban)
        results.push(data)
        battle.tell(logicmsg.CNotifyBanHeroResult, { data })
      }
    }
    // From here on `tell` adds the end of the phase for those who come back.
    this.isOver = true
    this.tellEnd()
  }

  /** All that has happened so far. */
  tell(to?: readonly Role[]): void {
    this.battle.tell(logicmsg.CNotifyBanHeroList, { list_data: this.offered }, to)
    for (const data of this.results) this.battle.tell(logicmsg.CNotifyBanHeroResult, { data }, to)
    if (this.isOver) this.tellEnd(to)
  }

  /** Pairs then choose in another window. */
  private tellEnd(to?: readonly Role[]): void {
    const { battle, results } = this
    if (battle.roles.length > 2) battle.tell(logicmsg.CNotifyBanHeroResultList, { list_data: results }, to)
  }
}

/** Foes who keep a hero to fight with if they lose one. */
const bannable = (battle: Battle, role: Role, pools: Pools) =>
  battle.foes(role).filter(each => pools.get(each)!.length > 1)

function askBan(battle: Battle, role: Role, pools: Pools): Steps<Ban> {
  return ask<Ban>({
    roles: [role],
    seconds: banSeconds,
    // A ban counts if its target can still lose a hero and has this one in the pool; a missing
    // choice becomes hero 0 without an owner and gives undefined.
    read(_, choice) {
      const owner = bannable(battle, role, pools).find(each => each.id === choice?.targets?.[0])
      const hero = choice?.hero ?? 0
      return owner && pools.get(owner)!.includes(hero) ? { owner, hero } : undefined
    },
    // Draws from the same list that `read` checks, so the suggestion is a valid ban.
    idea() {
      const owner = battle.whim.anyOf(bannable(battle, role, pools))
      return { targets: [owner.id], hero: battle.whim.anyOf(pools.get(owner)!) }
    },
    tell(to) {
      battle.tell(logicmsg.CAskBanHero, { role_id: role.id, wait_time: { wait_time: banSeconds } }, to)
    },
  })
}

/** Two against two with bans: everybody sees every step, and the seats choose one after the other. */
export class Draft {
  private readonly bans: Bans

  constructor(
    private readonly battle: Battle,
    private readonly seats: Seats,
  ) {
    this.bans = new Bans(battle, poolsOf(seats))
  }

  *run(count: number): Steps {
    const { battle, seats, bans } = this
    yield* bans.run(count)
    this.tellPools(battle.roles)
    const [a, b, c, d] = battle.roles
    const wishes: Wishes = new Map()
    // Seats choose in the order 1, 3, 4, 2, one question at a time, and all four questions share
    // one `wishes` map.
    for (const role of [a!, c!, d!, b!]) yield new HeroPick(battle, [role], seats, bans.left, true, wishes)
    revealHeroes(battle, battle.roles)
  }

  tell(to: readonly Role[]): void {
    this.bans.tell(to)
    if (this.bans.isOver) this.tellPools(to)
  }

  private tellPools(to: readonly Role[]): void {
    const { battle, seats, bans } = this
    // Everybody gets a message of his own: the pools are open to all, but decks are filled in for
    // friends and left empty for foes.
    for (const seat of to) {
      const role_hero_list = [...bans.left].map(([role, heroes]) => {
        const decks = battle.mode.areFriends(role, seat) ? seats.get(role)!.decks : []
        return { role_id: role.id, heroes, decks }
      })
      battle.tell(logicmsg.CNotifyRoleSelectHeroList, { role_hero_list }, [seat])
    }
  }
}
