import type { WorkshopActivityConfRow } from '#common/tables/rows'
import { isBetween } from '#server/dates'
import type { GameServer } from '#server/GameServer'
import { rows } from '#server/tables'

/** What is designed and voted on at present. The last one goes on until the next begins. */
export const activityOf = ({ now }: GameServer): WorkshopActivityConfRow =>
  rows('workshop', 'WorkshopActivityConf').find(each => isBetween(now, each.StartTime, each.EndTime)) ??
  rows('workshop', 'WorkshopActivityConf').at(-1)!

export const rules = () => rows('workshop', 'WorkshopGlobalConf')[0]!
