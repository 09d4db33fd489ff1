import { readFileSync } from 'node:fs'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { gameTables, loginTable, type TableName, type Tables } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'

const files = new Map<TableName, unknown>()

export const tableNames: readonly TableName[] = [loginTable, ...gameTables, 'workshop']

/** A shipped table, as the game reads it. */
export function shippedTable<N extends TableName>(name: N): Tables[N] {
  if (!files.has(name)) {
    files.set(name, JSON.parse(readFileSync(new URL(`../assets/config/${name}.json`, import.meta.url), 'utf8')))
  }
  return files.get(name) as Tables[N]
}

/** A table with these sheets only. Index it with the `init` of its manager, and call `shipTables` when done. */
export function putTable<N extends TableName>(name: N, sheets: { [S in keyof Tables[N]]?: unknown }): void {
  JsonUtil.put(name, sheets as Tables[N])
}

/** Puts the shipped tables in place and indexes them. */
export function shipTables(): void {
  for (const name of tableNames) JsonUtil.put(name, shippedTable(name))
  for (const manager of [ModeDataMgr, HeroDataMgr, CardDataMgr, ItemDataMgr, UserConfMgr, GuideConf, SpellDataMgr]) {
    manager.init()
  }
  HeroDataMgr.setDrawCardData()
  CardDataMgr.setDrawCardData()
  ModeDataMgr.setModeBossCard()
}
