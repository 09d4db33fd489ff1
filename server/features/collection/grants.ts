import type { gameconf } from '#schema/messages'
import { rows } from '#server/tables'

/** The item that grants a hero, skin or card for good. */
export function grantingItem(type: gameconf.ItemType, effect: number): number | undefined {
  return rows('item', 'ItemConf').find(each => each.ItemType === type && each.EffectId === effect && !each.ExpireType)
    ?.Id
}

/** The item that lends a hero, skin or card for some days. */
export function lendingItem(type: gameconf.ItemType, effect: number): number | undefined {
  return rows('item', 'ItemConf').find(each => each.ItemType === type && each.EffectId === effect && each.ExpireType)
    ?.Id
}
