/*
 * Rebuilds a column of up to five cups for one arena from the reward table, and marks the one that
 * equals the current wins.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { Component, type Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { CupLadderItem } from './CupLadderItem'

const shownCups = 5

/** The cup that is reached, the next ones and the highest. */
export class CupLadder extends Component {
  content!: Node

  show(arenaType: number, wins: number): void {
    this.content.destroyChildren()
    const rows = ModeDataMgr.arenaRewards.filter(row => row.ArenaType === arenaType)
    const next = rows.filter(row => row.TotalWin >= wins)
    const missing = shownCups - next.length
    // Needs rows in rising order of wins. If they ran from 0 to 12, 4 wins would give 4, 5, 6, 7
    // and 12, and 10 wins the last five, 8 to 12.
    const from = missing > 0 ? rows.slice(-shownCups) : [...next.slice(0, shownCups - 1), ...rows.slice(-1)]
    for (const row of from) {
      const node = createPrefabNode('prefabs/win/arena/cupLadderItem')
      if (node)
        this.content
          .addChild(node)
          .need(CupLadderItem)
          .setData(row, row.TotalWin === wins)
    }
  }
}
