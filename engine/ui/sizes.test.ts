/*
 * Checks the sizes and places that texts, rows, grids, pictures, aligned nodes and bars work out
 * for themselves. Some have to be right as soon as they are read, even outside the scene; others
 * follow after a step, an `apply` or a new window size. Each test starts a new world, since
 * several change the shared `view`. The expected numbers are sums of letter sizes, gaps, padding
 * and anchors, so a changed default shows up here.
 */
import { beforeEach, expect, test } from 'vitest'
import {
  Align,
  assets,
  family,
  type Label,
  label,
  layout,
  Node,
  node,
  progress,
  richText,
  Sprite,
  scenes,
  sprite,
  view,
} from '#engine'
import { start, type World } from '#test/harness'

let g: World
beforeEach(async () => {
  g = await start()
})

const sizeOf = (n: Node) => [n.width, n.height]

/** A phone */
function hold(width: number, height: number): void {
  view.isTouched = true
  view.fit(width, height)
}

test('texts and rows have their sizes at once, also outside the scene', () => {
  const name = label('name', { text: '神牌' })
  const text = richText('text', { text: '<b>一二三四五六七</b>', maxWidth: 60, lineHeight: 32 })
  const row = layout('row', { gapX: 10, pad: 5 }, name, text, node('hidden', { w: 50, active: false }))
  const column = layout('column', { dir: 'column', gapY: -4 }, row, node('foot', { w: 20, h: 40 }))
  expect([sizeOf(name.node), sizeOf(text.node)]).toEqual([
    [40, 28],
    [60, 96],
  ])
  // Width is 40 + 10 + 60 and twice the pad of 5; the hidden node adds neither its 50 nor a gap.
  // The column is 106 + 40 - 4 = 142 high.
  expect([sizeOf(row.node), sizeOf(column.node)]).toEqual([
    [120, 106],
    [120, 142],
  ])
  name.text = '神牌神牌'
  text.size = 30
  // At size 30 two letters fit into 60, so seven take four lines of the fixed height 32: 128 + 10
  // for the row, + 40 - 4 = 174.
  expect([sizeOf(column.node), text.textWidth, text.lineCount]).toEqual([[160, 174], 60, 4])
})

test('a text stays in the box it was given', () => {
  const shrunk = label('a', { text: '一二三四五六七八九十', w: 100 })
  const cut = label('b', { text: '一二三四五六七八九十', w: 100, fit: 'clamp' })
  const wrapped = richText('c', { text: '一二三四五六七八九十', w: 100, align: 'right' })
  for (const { node } of [shrunk, cut, wrapped]) expect(node.width).toBe(100)
  // Ten letters of 20 need 200; half the room gives half the size.
  expect(shrunk.laidOut()).toMatchObject({ width: 100, pieces: [{ size: 10 }] })
  expect(cut.laidOut().pieces).toMatchObject([{ text: '一二三四…' }])
  expect([wrapped.node.height, wrapped.lineCount]).toEqual([56, 2])
  shrunk.node.width = 400
  // With room again the letters return to full size, and the 200 left over is split between both
  // sides.
  expect([shrunk.laidOut().width, shrunk.textX]).toEqual([200, 100])
})

test('letters too small for a phone are shown larger there, within the box they were given', () => {
  hold(880, 396)
  const sizeOf = (text: Label) => text.laidOut().pieces.map(piece => 'size' in piece && piece.size)
  // On this screen 25 is the least size: 14 is raised to it, 28 is left alone, and two letters of
  // 28 in a box of 54 shrink to 27.
  expect(sizeOf(label('a', { text: '神牌', size: 14 }))).toEqual([25])
  expect(sizeOf(label('b', { text: '神牌', size: 28 }))).toEqual([28])
  expect(sizeOf(label('c', { text: '神牌', size: 28, w: 54 }))).toEqual([27])
  expect(label('d', { text: '神牌', size: 14, w: 90, h: 21 }).laidOut().height).toBeLessThanOrEqual(21.01)
  // A small window at the mouse.
  view.isTouched = false
  view.fit(720, 405)
  expect(sizeOf(label('e', { text: '神牌', size: 14 }))).toEqual([20])
})

test('letters that would become too small to read take two lines where there is room; only then the end is cut, never that of a number', () => {
  hold(880, 396)
  const linesOf = (text: string, lines?: number) => {
    // A width of 78 holds three letters of 25. Without `lines` the label is free to choose how
    // many it takes.
    const { pieces } = label('a', { text, size: 14, w: 78, ...(lines && { lines }) }).laidOut()
    return pieces.map(piece => 'text' in piece && `${piece.text} ${Math.round(piece.size)}`)
  }
  expect(linesOf('布伦希尔德')).toEqual(['布伦希 25', '尔德 25'])
  // The break comes after the colon; five letters are left for a line that holds three, so the end
  // is cut.
  expect(linesOf('头像：布伦希尔德')).toEqual(['头像： 25', '布伦… 25'])
  expect(linesOf('12345678')).toEqual(['12345678 25'])
  // Held to one line, four letters share 78 and go below 25, to about 19.5, rather than lose their
  // end.
  expect(linesOf('永恒之枪', 1)).toEqual(['永恒之枪 20'])
  for (const lines of [
    ['瓦尔基里·', '常用'],
    ['招募神灵', '10次'],
    ['今日签到后可补签，', '本月首次免费'],
    ['头像：', '布伦希尔德'],
  ]) {
    // The box is just as wide as the longer part at size 25. A break has to fall between the parts
    // even where more would fit: the last text has room for five letters but breaks after three.
    const w = 25 * Math.max(...lines.map(({ length }) => length))
    const { pieces } = label('b', { text: lines.join(''), size: 14, w }).laidOut()
    expect(pieces.map(piece => 'text' in piece && piece.text)).toEqual(lines)
  }
})

test('texts follow the window, and rows their texts, shown or hidden', () => {
  const [text, hidden] = [label('text', { text: '神牌', size: 14 }), label('hidden', { text: '神牌', size: 14 })]
  const row = layout('row', {}, text)
  for (const { node: part } of [row, hidden]) scenes.root.addChild(part)
  hidden.node.active = false
  expect([row.node.width, hidden.node.width]).toEqual([28, 28])
  hold(880, 396)
  hidden.node.active = true
  // The hidden label was inactive when the window changed and still has its new size, 2 × 25, once
  // it is shown.
  expect([row.node.width, hidden.node.width]).toEqual([50, 50])
  text.seenAt = 0.5
  // Seen at half its size, a letter has to be 50 to appear as 25.
  expect(row.node.width).toBe(100)
})

test('a row arranges itself before it is drawn, or when asked', () => {
  const [a, b] = [node('a', { w: 30, h: 10 }), node('b', { w: 50, h: 10, anchorX: 0, y: 7 })]
  const row = layout('row', { gapX: 20, anchorX: 0 }, a, b)
  scenes.root.addChild(row.node)
  g.steps(1)
  // `a` is placed by its middle, 15, and `b` by its left edge, 30 + 20 = 50. A row sets only x, so
  // `b` keeps its y of 7.
  expect([a.x, b.x, b.y]).toEqual([15, 50, 7])
  a.active = false
  row.apply()
  expect(b.x).toBe(0)
  a.active = true
  row.reverse = true
  a.width = 40
  g.steps(1)
  // Reversed, `b` comes first and fills 0 to 50; after the gap `a` goes from 70 to 110, with its
  // middle at 90.
  expect([a.x, b.x, row.node.width]).toEqual([90, 0, 110])
})

test('a grid fills its rows from the upper left', () => {
  const cells = [1, 2, 3, 4, 5].map(n => node(`${n}`, { w: 100, h: 50 }))
  // Three cells and two gaps need 320 of the 330; a fourth would need 430. The anchor is the upper
  // left, so y runs below 0.
  const grid = layout('grid', { dir: 'grid', w: 330, gapX: 10, gapY: 5, anchorX: 0, anchorY: 1 }, ...cells)
  grid.apply()
  expect(cells.map(({ x, y }) => [x, y])).toEqual([
    [50, -25],
    [160, -25],
    [270, -25],
    [50, -80],
    [160, -80],
  ])
  expect(sizeOf(grid.node)).toEqual([330, 105])
  grid.columns = 2
  // A number of columns goes before the given width: 2 × 100 + 10 = 210, and three rows with two
  // gaps make 160.
  expect(sizeOf(grid.node)).toEqual([210, 160])
})

test('a sprite takes the size of its picture until it gets its own', () => {
  // The width of each picture is read from its name, so a new name means a new size.
  family(/^sizes\/(\d+)$/, m => ({ w: +m[1]!, h: 10, paint() {} }))
  const icon = sprite('icon', { picture: 'sizes/30' })
  const bar = sprite('bar', { picture: 'sizes/30', w: 200, h: 8 })
  expect([sizeOf(icon.node), sizeOf(bar.node)]).toEqual([
    [30, 10],
    [200, 8],
  ])
  icon.picture = 'sizes/70'
  bar.picture = 'sizes/70'
  expect([sizeOf(icon.node), sizeOf(bar.node)]).toEqual([
    [70, 10],
    [200, 8],
  ])
  bar.size = 'raw'
  // Any size but 'custom' overrides the 200 that the node was given.
  expect(bar.node.width).toBe(assets.picture('sizes/70')!.w)
  expect(new Node().add(Sprite, { picture: 'sizes/5' }).node.width).toBe(5)
})

test('alignment follows the window, and nothing else', () => {
  const corner = node('corner', { w: 100, h: 50 })
  const band = node('band', { h: 20 })
  corner.add(Align, { right: 10, top: 20 })
  const across = band.add(Align, { left: 30, right: 50, centerY: -100 })
  scenes.root.addChild(corner)
  scenes.root.addChild(band)
  // The window is 1600 by 900 around 0, 0: the corner's middle is at 800 - 10 - 50 = 740, and the
  // band keeps 1600 - 30 - 50 = 1520.
  expect([corner.x, corner.y, band.x, band.y, band.width]).toEqual([740, 405, -10, -100, 1520])
  corner.x = 0
  g.steps(1)
  expect(corner.x).toBe(0)
  view.fit(2000, 900)
  expect([corner.x, band.width]).toEqual([940, 1920])
  across.left = 130
  Align.applyBelow(scenes.root)
  expect(band.width).toBe(1820)
})

test('a bar keeps the end from which it grows', () => {
  const bar = node('bar', { w: 200, x: 5 })
  const made = progress('hp', { bar, value: 0.333 })
  // 200 × 0.333 is cut to 66, and the left end stays at 5 - 100 = -95.
  expect([bar.width, bar.x - bar.width / 2]).toEqual([66, -95])
  made.reverse = true
  made.value = 0.5
  // Turning it round moves the bar to the right end of its full length, 105, which then stays put.
  expect([bar.width, bar.x + bar.width / 2]).toEqual([100, 105])
  // A value that is no number counts as 0.
  made.value = Number.NaN
  expect(bar.width).toBe(0)
})
