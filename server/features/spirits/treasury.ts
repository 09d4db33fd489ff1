import type { ItemPair } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { advance } from '#server/features/quests'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { isIdle, post, rarityOf, spellsOf } from './spiritInfo'

declare module '#server/accounts/Account' {
  interface PlayerState {
    treasury: gamedef.HeroSpiritTreasury
    /** Seconds of the guard's time whose yield lies in the treasury. */
    treasuryCounted: number
  }
}

const { HERO_SPIRIT_STATUS_GUARD_TREASURY } = gamedef.HeroSpiritStatus
const { HeroSpiritSpellTypeTreasury } = gameconf.HeroSpiritSpellType
const { UDTHeroSpiritTreasury } = gamedef.UserDataType

const tellTreasury = (player: Player) =>
  player.tell(cmsg.CNotifyHeroSpiritTreasuryUpdate, { treasury: player.state.treasury })

function add(rewards: ItemPair[], { Id, Count }: ItemPair): void {
  const same = rewards.find(each => each.Id === Id)
  if (same) same.Count += Count
  else rewards.push(new gameconf.ItemPack({ Id, Count }))
}

/** What the guard has gathered up to now, also while the player was away. Answers whether there is something to tell. */
export function gather({ state, server }: Player): boolean {
  const { treasury, treasuryCounted: before } = state
  const guard = state.spirits[treasury.spirit_id]
  if (!guard || treasury.is_reach_reward_accum_time) return false
  // A clock that was set back brings no hour twice.
  const passed = Math.max(before, Math.min(server.now - treasury.last_get_reward_time, treasury.max_reward_accum_time))
  let isNews = false
  for (const id of spellsOf(guard, HeroSpiritSpellTypeTreasury).flatMap(
    ({ TreasuryGuardDrop = [] }) => TreasuryGuardDrop,
  )) {
    const drop = row('herospirit', 'HeroSpiritTreasuryGuardDropConf', 'Id', id)
    if (!drop?.Item) continue
    const { Id, Count } = drop.Item
    const times = Math.floor(passed / drop.Interval) - Math.floor(before / drop.Interval)
    for (let i = 0; i < times; i++) {
      add(treasury.rewards, { Id, Count: server.random.between(Math.ceil(Count / 2), Count) })
      isNews = true
    }
  }
  state.treasuryCounted = passed
  treasury.is_reach_reward_accum_time = passed === treasury.max_reward_accum_time
  return isNews || treasury.is_reach_reward_accum_time
}

function begin({ state, server }: Player, guard?: gamedef.HeroSpirit): void {
  state.treasuryCounted = 0
  state.treasury = new gamedef.HeroSpiritTreasury(
    guard && {
      spirit_id: guard.id,
      last_get_reward_time: server.now,
      max_reward_accum_time: rarityOf(guard)?.TreasuryGuardMaxRewardAccumTime,
    },
  )
}

/** A new time begins for the guard, or without one the treasury closes. What lies there goes to the player. */
function payOut(player: Player, guard?: gamedef.HeroSpirit): void {
  gather(player)
  const { rewards } = player.state.treasury
  begin(player, guard)
  tellTreasury(player)
  if (rewards.length) give(player, rewards, gamedef.ItemChangeReason.ICR_HERO_SPIRIT_TREASURY_REWARD)
}

/** A spirit guards the treasury and gathers there, up to a limit. */
export default {
  state: () => ({ treasury: new gamedef.HeroSpiritTreasury(), treasuryCounted: 0 }),
  data(player) {
    gather(player)
    return { data_types: [UDTHeroSpiritTreasury], hero_spirit_treasury: player.state.treasury }
  },
  tickFor(player) {
    if (gather(player)) tellTreasury(player)
  },
  requests: {
    CReqHeroSpiritTreasuryGuard(player, { spirit_id }) {
      const { spirits, treasury } = player.state
      const former = treasury.spirit_id
      const guard = spirits[spirit_id]
      if (spirit_id) {
        if (!guard) return errors.notOwned
        if (!isIdle(guard)) return errors.spiritBusy
        if (!spellsOf(guard, HeroSpiritSpellTypeTreasury).length) return errors.spiritTooYoung
      } else if (!former) return errors.badRequest
      payOut(player, guard)
      post(player, [former])
      post(player, [spirit_id], HERO_SPIRIT_STATUS_GUARD_TREASURY)
    },
    CReqHeroSpiritTreasuryReward(player) {
      const { spirits, treasury } = player.state
      gather(player)
      if (!treasury.rewards.length) return errors.notReached
      payOut(player, spirits[treasury.spirit_id])
      advance(player, gameconf.QuestConditionType.QCTHeroSpiritTreasuryReward)
    },
  },
} satisfies Feature
