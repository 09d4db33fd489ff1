import type { TableName } from './rows'

/** Numbers that may be 0 and that everybody reads as they stand, by their sheet. */
const zeros: Partial<Record<TableName, Record<string, readonly string[]>>> = {
  cards: { CardTemplate: ['StatReq.StatType'] },
  global_conf: { GlobalConf: ['HeroMainStatsSpell.StatsType', 'DefaultAvatarHeadItem.Gender'] },
  guild: { GuildLevelConf: ['TotalExp'] },
  hero_skin: { HeroSkinConf: ['Quality'] },
  heroes: { HeroCardConf: ['DefaultStats.Stat', 'MaxStats.Stat', 'RefineStatRange.Min'] },
  herospirit: { HeroSpiritLevelConf: ['TotalExp'] },
  mode: {
    LadderScoreConf: ['TotalStar', 'TeamRankRange.Min', 'TeamRankRange.Max'],
    ArenaRewardConf: ['TotalWin'],
  },
  spell: { Spell: ['StatReq.StatType'] },
  user: {
    LevelConf: ['TotalExp'],
    VipLevelConf: ['TotalExp'],
    BattlePassLevelConf: ['TotalExp'],
    ChatMsgTypeConf: ['ContentLimit.ContentType'],
  },
}

interface Cells {
  [column: string]: number | Cells | Cells[] | undefined
}

/** Tables may leave out a 0. They get it back as they are loaded, so that no reader has to think of it. */
export function fillZeros<T>(name: TableName, table: T): T {
  for (const [sheet, columns] of Object.entries(zeros[name] ?? {})) {
    const rows = (table as Record<string, Cells[]>)[sheet] ?? []
    for (const row of rows) for (const column of columns) fill(row, column.split('.'))
  }
  return table
}

function fill(cells: Cells, [column = '', ...inner]: string[]): void {
  if (inner.length === 0) cells[column] ??= 0
  else for (const part of [cells[column] ?? []].flat()) fill(part as Cells, inner)
}
