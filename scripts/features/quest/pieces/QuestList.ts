import { Component } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { QuestRow } from './QuestRow'

/** Tasks in a list. A redraw keeps the rows and the place in the list, so that no tap gets lost. */
export class QuestList extends Component {
  ctrl!: ListViewCtrl
  /** Of a row. */
  prefab = ''
  private readonly rows = new Map<number, QuestRow>()

  /** While the player looks at them, tasks keep their places: no tap may hit the wrong one. New ones come last. */
  follow(questIds: readonly number[]): void {
    const known = [...this.rows.keys()].filter(id => questIds.includes(id))
    this.show([...known, ...questIds.filter(id => !this.rows.has(id))])
  }

  /** In this order. With `isNew` the list begins at its top, and its rows come in one after the other. */
  show(questIds: readonly number[], isNew = false): void {
    const { ctrl, rows } = this
    const before = [...rows.keys()]
    if (!isNew && before.length === questIds.length && before.every((id, i) => id === questIds[i])) {
      for (const row of rows.values()) row.updateView()
      return
    }
    const kept = new Map(rows)
    rows.clear()
    ctrl.removeAllItems(isNew, false)
    for (const id of questIds) {
      const row = kept.get(id) ?? createPrefabNode(this.prefab)?.need(QuestRow)
      if (!row) continue
      kept.delete(id)
      rows.set(id, row)
      ctrl.addItem(row.node)
      row.questId = id
    }
    for (const { node } of kept.values()) node.destroy()
    ctrl.resizeContent()
    if (isNew) ctrl.appear()
  }
}
