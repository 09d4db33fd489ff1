/*
 * Puts a `ListViewCtrl` into a scroll view and checks where items lie, which of them are awake and
 * when pages are asked for. `list` starts a new world and empties the shared `log`, into which
 * `Row` writes what the list tells it, while `fill` and `row` supply the items. Removals, resizes
 * and scroll events are worked off in the control's `update`, so those tests step the world
 * between acting and looking.
 */
import { expect, test } from 'vitest'
import { Component, label, type Node, node, scenes, scrollView, view } from '#engine'
import { start } from '#test/harness'
import { ListViewCtrl } from './ListViewCtrl'

const log: string[] = []

class Row extends Component {
  isInViewRect(): void {
    log.push(`seen ${this.node.name}`)
  }
  /**
   * Having this method makes the list detach a row in `recoverAllItem` instead of destroying it.
   */
  recover(): void {
    log.push(`recovered ${this.node.name}`)
  }
}

/**
 * The parameter hides the engine's `view`, which only the last test needs.
 */
async function list(view: { w: number; h: number }, fields: Partial<ListViewCtrl> = {}) {
  log.length = 0
  const world = await start()
  const scroll = scrollView('list', view)
  const control = scroll.node.add(ListViewCtrl, { scrollView: scroll, ...fields })
  scenes.root.addChild(scroll.node)
  world.steps(2)
  return { world, scroll, control }
}

function row(name: string | number, h = 100): Node {
  const made = node(String(name), { w: 100, h })
  made.add(Row)
  return made
}

/**
 * Names start at 0 on each call, so later pages repeat them. `addItem` does not set the content's
 * size, hence the `resizeContent` at the end.
 */
const fill = (control: ListViewCtrl, count: number) => {
  for (let i = 0; i < count; i++) control.addItem(row(i), Row)
  control.resizeContent()
}
const awake = (control: ListViewCtrl) => control.items.filter(({ active }) => active).map(({ name }) => name)

test.each([
  { w: 1200, mustcolumn: false, columns: 5 },
  { w: 1200, mustcolumn: true, columns: 2 },
  { w: 100, mustcolumn: false, columns: 1 },
])('$w wide: $columns columns', async ({ w, mustcolumn, columns }) => {
  const { control } = await list({ w, h: 100 }, { mustcolumn, column: 2 })
  // (1200 - 36) / (190 + 36) is 5.15, so 5 columns fit. At 100 wide the result is 0 and is raised
  // to 1, and `mustcolumn` keeps the given 2.
  control.initListCtrl(190, 100, 36, 10)
  expect(control.column).toBe(columns)
})

test('a grid places its items in rows and is as high as they are', async () => {
  const { control, scroll } = await list({ w: 400, h: 300 }, { column: 3, itemHeight: 100, spacingy: 10 })
  fill(control, 5)
  const fifth = control.items[4]!
  // Index 4 is column 1 of row 1: its left edge is 100 and its top 100 + 2 * 10 = 120, and the
  // middle of the item is 50 further each way. The height is the bottom at 220 plus one more
  // spacing.
  expect([fifth.x, fifth.y, scroll.content.height]).toEqual([150, -170, 230])
})

test.each([
  { h: 500, second: -250 },
  { h: 150, second: -100 },
])('two rows of a loose grid share a view $h high', async ({ h, second }) => {
  const { control } = await list({ w: 400, h }, { column: 3, itemHeight: 100, loose: true })
  fill(control, 5)
  // Adding 50 turns an item's middle into its upper edge. In 500 the two rows leave 300 free, 150
  // for each, so the second begins at 250; in 150 nothing is free and the gap stays 0.
  expect(control.items.map(({ y }) => y + 50)).toEqual([0, 0, 0, second, second])
})

test('only what can be seen is awake, and hears it as long as it can be seen', async () => {
  const { control, scroll, world } = await list({ w: 100, h: 200 }, { itemHeight: 100 })
  fill(control, 50)
  // Item 2 begins exactly at the view's lower edge, 200, and touching counts as seen.
  expect(awake(control)).toEqual(['0', '1', '2'])
  // Filling the list has already told the first rows that they are seen.
  log.length = 0
  scroll.offset = { x: 0, y: 1050 }
  world.steps(1)
  expect(awake(control)).toEqual(['10', '11', '12'])
  const seen = ['10', '11', '12'].map(name => `seen ${name}`)
  expect(log).toEqual(seen)
  world.steps(30) // whatever the owner marked as new meanwhile is looked at too
  // The second round comes ten frames after the move, through `refreshViewRect`, which sets
  // `round` back to 0. With no further scrolling there is no third.
  expect(log).toEqual([...seen, ...seen])
})

test('long lists make their tiles when they are needed, in a grid that follows the width', async () => {
  const { control, scroll, world } = await list({ w: 400, h: 200 }, { itemWidth: 100 })
  const made: number[] = []
  control.addTiles([...Array(400).keys()], number => {
    made.push(number)
    return row(number)
  })
  expect([control.column, scroll.content.height]).toEqual([4, 10_000])
  // Tiles are made up to one tile height beyond the view: rows 0 to 3 of 4 tiles, which is 16.
  expect(made.length).toBeLessThan(20)
  control.scrollToBottom()
  // Cells are checked in order, so the last tile is also the last one made.
  expect(made.at(-1)).toBe(399)
  expect(control.items.at(-1)?.y).toBe(-9950)
  scroll.node.width = 800
  world.steps(2)
  expect([control.column, scroll.content.height]).toEqual([8, 5000])
  control.removeAllItems()
  // The first element yields no tile, so the second becomes the sample whose size places the rest.
  control.addTiles([0, 1, 2], number => (number === 0 ? null : row(number)))
  expect(control.items.map(({ name }) => name)).toEqual(['1', '2'])
  control.removeAllItems()
  control.addTiles([], row)
  expect(scroll.max.y).toBe(0)
})

test('the next page comes when the end is reached, until there is none', async () => {
  const { control, world } = await list({ w: 100, h: 200 }, { itemHeight: 100, numPage: 10 })
  const asked: number[] = []
  control.initPageList(25, () => {
    asked.push(control.pageIndex)
    fill(control, 10)
  })
  // 25 items at 10 a page are three pages; the fourth pass shows that no further one is asked for.
  for (let i = 0; i < 4; i++) {
    control.scrollToBottom()
    world.steps(2)
  }
  expect(asked).toEqual([0, 1, 2])
})

test('pages that do not fill the view go on, each once the one before has come', async () => {
  const { control, world } = await list({ w: 100, h: 450 }, { itemHeight: 100, numPage: 2 })
  let asked = 0
  control.initPageList(20, () => asked++)
  world.steps(5)
  // The list is at its end, but the item count has not grown since the first request, so no second
  // one follows.
  expect(asked).toBe(1)
  for (let i = 0; i < 4; i++) {
    fill(control, 2)
    world.steps(3)
  }
  // At 200 and 400 high the list still fits into 450, and each time a page is asked for. At 600 it
  // no longer fits, and nobody scrolls to the end.
  expect(asked).toBe(3)
})

test('no page overtakes one that is late', async () => {
  const { control, world } = await list({ w: 100, h: 200 }, { itemHeight: 100, numPage: 10 })
  const asked: number[] = []
  control.initPageList(50, () => asked.push(control.pageIndex))
  fill(control, 10)
  for (let i = 0; i < 3; i++) {
    control.scrollToBottom()
    world.steps(2)
    control.scrollToTop()
    world.steps(2)
  }
  // Page 1 was asked for at 10 items and never arrives, so the count stays at 10 and reaching the
  // end again asks for nothing.
  expect(asked).toEqual([0, 1])
})

test('items that are used again while the list comes in stand still', async () => {
  const { control, world } = await list({ w: 100, h: 500 }, { itemHeight: 100 })
  for (let i = 0; i < 3; i++) control.addItem(row(i), Row, false, true)
  const { items } = control
  world.steps(5)
  // This has to stop the entry motions: they settle a node by its old cell and would pull it away
  // from its new place.
  control.recoverAllItem()
  for (const item of items.reverse()) control.addItem(item, Row)
  world.steps(5)
  expect(control.items.map(({ name, y }) => [name, y])).toEqual([
    ['2', -50],
    ['1', -150],
    ['0', -250],
  ])
})

test('a row that goes while the list comes in leaves no gap', async () => {
  const { control, world } = await list({ w: 100, h: 500 }, { itemHeight: 100 })
  for (let i = 0; i < 3; i++) control.addItem(row(i), Row, false, true)
  control.resizeContent()
  world.steps(5)
  control.removeItem(null, 0)
  world.advance(1)
  // Each step of the entry motion reads the cell's current edges, so both rows come to rest at the
  // places they got after the removal.
  expect(control.items.map(({ y }) => y)).toEqual([-50, -150])
})

test('a gap closes and the list stays where it is; a dirty one shows its end', async () => {
  const { control, scroll, world } = await list({ w: 100, h: 200 }, { itemHeight: 100 })
  fill(control, 9)
  const kept = control.removeItem(control.items[0]!, -1, true)
  control.removeItem(null, 0)
  world.steps(2)
  // The kept row comes back alive and without a parent, while the second removal takes row 1,
  // which had moved up to index 0.
  expect([kept?.alive, kept?.parent, control.items[0]?.name, control.items[0]?.y]).toEqual([true, null, '2', -50])
  expect(scroll.offset.y).toBe(0)
  control.setLayoutDirty()
  world.steps(2)
  // Seven rows are left, 700 high in a view of 200.
  expect(scroll.offset.y).toBe(500)
})

test('a gap closes although the list starts over in the same frame', async () => {
  const { control, world } = await list({ w: 100, h: 200 }, { itemHeight: 100 })
  fill(control, 3)
  control.removeItem(null, 0)
  control.resetListState()
  world.steps(1)
  // `resetListState` leaves the dirty mark in place, so the next update still closes the gap.
  expect(control.items.map(({ y }) => y)).toEqual([-50, -150])
})

test('items go back to their components', async () => {
  const { control } = await list({ w: 100, h: 200 })
  fill(control, 2)
  const items = control.items
  control.recoverAllItem()
  // Items are given back from last to first. The log also holds what was seen before, so only its
  // end counts.
  expect(log.slice(-2)).toEqual(['recovered 1', 'recovered 0'])
  expect([items[0]?.alive, control.items]).toEqual([true, []])
})

test('where a smaller window makes letters larger, texts below one another make room', async () => {
  const { world, control } = await list({ w: 400, h: 500 })
  for (let i = 0; i < 2; i++) {
    // With the anchor at the top, y is the upper edge, so the difference between two texts is the
    // height of the first.
    const text = label('text', { text: '出牌阶段限一次', size: 12, anchorY: 1 }).node
    control.addItem(text, null, true)
  }
  // The control hears this resize and marks its layout dirty only because it holds stacked items.
  view.fit(900, 405)
  world.steps(2)
  const [first, second] = control.items as [Node, Node]
  expect(first.height).toBeGreaterThan(20)
  expect(first.y - second.y).toBe(first.height)
})
