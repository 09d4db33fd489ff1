import { Component, loop, type Node, type Type } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { ignoreTouches } from '#ui/controls/ignoreTouches'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { ListViewCtrl } from './ListViewCtrl'

/** A row that shows a record of a store. */
export abstract class DataRow<Data> extends Component {
  private record: Data | null = null
  private isSelected = false

  get data(): Data {
    return this.record!
  }

  setData(data: Data): void {
    this.record = data
    this.refreshUI()
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return
    this.isSelected = selected
    if (this.record) this.refreshUI()
  }

  /** Derives all that it shows from its record. */
  abstract refreshUI(): void
}

interface Plan<Data, Key, Row> {
  list(): ListViewCtrl
  prefab: string
  type: Type<Row>
  /** What a record is known by. */
  keyOf(data: Data): Key
  /** Listens to what can be touched in a new row. */
  made?(row: Row): void
}

/** The rows of a list that follows a store: they stay while its records do, and are built anew for others. */
export class DataRows<Data, Row extends DataRow<Data>, Key = number> {
  private chosen: Key | null = null
  private records = new Map<Key, Data>()
  private readonly rows = new Map<Key, Row>()

  constructor(private readonly plan: Plan<Data, Key, Row>) {}

  private get list(): ListViewCtrl {
    return this.plan.list()
  }

  get selected(): Key | null {
    return this.chosen
  }
  set selected(selected: Key | null) {
    this.chosen = selected
    for (const [key, row] of this.rows) row.selected = key === selected
  }

  show(all: readonly Data[]): void {
    const before = [...this.records.keys()]
    this.records = new Map(all.map(each => [this.plan.keyOf(each), each]))
    const keys = [...this.records.keys()]
    if (keys.length === before.length && keys.every((key, i) => key === before[i])) {
      for (const [key, row] of this.rows) this.draw(key, row)
      return
    }
    const isNew = before.length === 0
    this.rows.clear()
    this.list.removeAllItems(isNew)
    this.list.addTiles(keys, key => this.make(key))
    if (isNew) this.list.appear()
    else this.settle(keys.slice(0, before.length).filter((key, i) => key !== before[i]))
  }

  /** A tap still means the row that was there before. */
  private settle(moved: readonly Key[]): void {
    const nodes = moved.flatMap(key => this.rows.get(key)?.node ?? [])
    for (const node of nodes) ignoreTouches(node, true)
    loop.after(doubleTapSeconds, () => {
      for (const node of nodes) if (node.alive) ignoreTouches(node, false)
    })
  }

  /** The next ones come in from the top. */
  clear(): void {
    this.selected = null
    this.records.clear()
    this.rows.clear()
    this.list.removeAllItems()
  }

  private make(key: Key): Node | null {
    const row = createPrefabNode(this.plan.prefab)?.need(this.plan.type)
    if (!row) return null
    this.rows.set(key, row)
    this.draw(key, row)
    this.plan.made?.(row)
    return row.node
  }

  private draw(key: Key, row: Row): void {
    row.selected = key === this.selected
    row.setData(this.records.get(key)!)
  }
}
