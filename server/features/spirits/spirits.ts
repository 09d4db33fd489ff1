import type { ItemPair } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Account } from '#server/accounts/Account'
import { isNew, isVeteran } from '#server/accounts/testAccounts'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { firstItemOfType, take } from '#server/inventory/bag'
import { maxAlike } from '#server/inventory/Gains'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { isIdle, levelsOf, rarityOf } from './spiritInfo'
import { gather } from './treasury'

const { ITHeroSpiritExp } = gameconf.ItemType
const { ItemChangeReason } = gamedef
/** Who comes to a new player by himself. */
const firstSpirit = 7

type Trained = Pick<gamedef.HeroSpirit, 'hero_spirit_id' | 'exp'>

const kinds = () => rows('herospirit', 'HeroSpiritConf').map(({ Id }) => Id)

/** By what the account is for: a beginning, some to play with, or one of each kind, of whom the first knows everything. */
function firstSpirits(account: Account): [kind: number, level: number][] {
  if (isNew(account)) return [[firstSpirit, 1]]
  if (!isVeteran(account))
    return kinds()
      .map((kind): [number, number] => [kind, 1])
      .slice(0, 3)
  return kinds().map((kind, i) => [kind, i ? 25 : 100])
}

const expAt = (hero_spirit_id: number, wanted: number): number => {
  const steps = levelsOf({ hero_spirit_id })
  return (steps.find(({ Level }) => Level === wanted) ?? steps.at(-1)!).TotalExp
}

function learn(spirit: gamedef.HeroSpirit, exp: number): void {
  const steps = levelsOf(spirit)
  spirit.exp = Math.min(steps.at(-1)!.TotalExp, exp)
  spirit.level = steps.findLast(({ TotalExp }) => TotalExp <= spirit.exp)!.Level
}

function call({ state }: Player, hero_spirit_id: number, exp: number): gamedef.HeroSpirit {
  const id = ++state.lastNumber
  const spirit = new gamedef.HeroSpirit({ id, hero_spirit_id })
  learn(spirit, exp)
  return (state.spirits[id] = spirit)
}

function part(player: Player, id: number): void {
  delete player.state.spirits[id]
  player.tell(cmsg.CNotifyHeroSpiritDelete, { spirit_id: [id] })
}

/** What remains of a spirit's training when it goes. */
const remembered = ({ exp }: Trained) =>
  exp * (rows('herospirit', 'HeroSpiritGlobalConf')[0]!.DisbandReturnExpItemPCT / 100)

/** What a spirit leaves behind: something of its rarity, and half of what it learned. */
function legacyOf(spirit: Trained): ItemPair[] {
  const book = firstItemOfType(ITHeroSpiritExp)
  const books = Math.floor(remembered(spirit) / (book?.EffectValues?.[0] ?? Number.POSITIVE_INFINITY))
  return [...(rarityOf(spirit)?.DisbandReturnItems ?? []), ...(book && books ? [{ Id: book.Id, Count: books }] : [])]
}

/** The spirits themselves: how they grow, change and leave. */
export default {
  prepare(player) {
    // Whoever dismisses all of them has none.
    if (player.state.day) return
    for (const [kind, level] of firstSpirits(player.account)) call(player, kind, expAt(kind, level))
  },
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTHeroSpirit],
    hero_spirits: Object.values(state.spirits),
  }),
  requests: {
    CReqHeroSpiritAddExp(player, { spirit_id, item_id, item_count }) {
      const spirit = player.state.spirits[spirit_id]
      if (!spirit) return errors.notOwned
      const item = row('item', 'ItemConf', 'Id', item_id)
      const exp = item?.EffectValues?.[0]
      if (item?.ItemType !== ITHeroSpiritExp || !exp || !item_count) return errors.badRequest
      const most = levelsOf(spirit).at(-1)!.TotalExp
      if (spirit.exp >= most) return errors.limitReached
      // Books beyond the last level stay in the bag.
      const Count = Math.min(item_count, Math.ceil((most - spirit.exp) / exp))
      const error = take(player, [{ Id: item_id, Count }])
      if (error) return error
      // The treasury's yield so far follows the former level.
      gather(player)
      learn(spirit, spirit.exp + exp * Count)
      player.tell(cmsg.CNotifyHeroSpiritUpdate, { spirits: [spirit] })
    },
    CReqHeroSpiritDisband(player, { spirit_id }) {
      const spirit = player.state.spirits[spirit_id]
      if (!spirit) return errors.notOwned
      if (!isIdle(spirit)) return errors.spiritBusy
      part(player, spirit_id)
      give(player, legacyOf(spirit), ItemChangeReason.ICR_HERO_SPIRIT_DISBAND_RETURN)
      return { spirit_id }
    },
    CReqHeroSpiritReshape(player, { spirit_id }) {
      const { state, server } = player
      const former = state.spirits[spirit_id]
      if (!former) return errors.notOwned
      if (!isIdle(former)) return errors.spiritBusy
      if (former.level < levelsOf(former).at(-1)!.Level) return errors.spiritTooYoung
      const { ReshapeConsumeItems = [], ReshapeSpiritId = [] } = rarityOf(former) ?? {}
      const kinds = ReshapeSpiritId.filter(id => id !== former.hero_spirit_id)
      const error = kinds.length ? take(player, ReshapeConsumeItems) : errors.badRequest
      if (error) return error
      const hero_spirit_id = server.random.anyOf(kinds)
      const alike = Object.values(state.spirits).filter(each => each.hero_spirit_id === hero_spirit_id).length
      part(player, spirit_id)
      if (alike >= maxAlike) {
        give(player, legacyOf({ hero_spirit_id, exp: former.exp }), ItemChangeReason.ICR_HERO_SPIRIT_RESHAPE_DECOMPOSE)
        return { spirit_id, new_spirit: { is_decompose: true } }
      }
      return { spirit_id, new_spirit: { spirit: call(player, hero_spirit_id, Math.floor(remembered(former))) } }
    },
  },
  commands: {
    spirit: {
      usage: '<kind> [level]',
      help: 'calls a spirit',
      run(player, [kind, level = '1']) {
        const conf = row('herospirit', 'HeroSpiritConf', 'Id', Number(kind))
        if (!conf) return 'There is no such spirit.'
        const spirit = call(player, conf.Id, expAt(conf.Id, Number(level)))
        player.tell(cmsg.CNotifyHeroSpiritUpdate, { spirits: [spirit] })
        return `Spirit ${conf.Id} came with level ${spirit.level}.`
      },
    },
  },
} satisfies Feature
