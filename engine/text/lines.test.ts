/*
 * Lays out short marked texts and compares lines, positions and links with numbers worked out by
 * hand. Each text passes through parseMarkup with one base style and then layOut, so a change in
 * parsing shows here too. At size 20 a Chinese letter is 20 wide, so many expected positions are
 * multiples of 20.
 */
import { expect, test } from 'vitest'
import { family } from '#engine/assets/pictures'
import { textWidth } from './fonts'
import { type LineRules, layOut, linkAt, type Piece, type TextBlock } from './lines'
import { parseMarkup } from './markup'
import type { TextStyle } from './style'

const style: TextStyle = {
  font: 'sans',
  size: 20,
  bold: false,
  under: false,
  color: 0xffffff,
  outline: 0,
  outlineColor: 0,
  link: null,
}
const write = (text: string, rules: Partial<LineRules> = {}) =>
  layOut(parseMarkup(text, style), { maxWidth: 0, lineHeight: 30, size: 20, align: 'left', ...rules })

function lines({ pieces }: TextBlock): string[] {
  // Runs of one line share a baseline, so y tells the lines apart. An empty line has no pieces and
  // gives no row.
  const rows = new Map<number, string>()
  for (const piece of pieces) if ('text' in piece) rows.set(piece.y, (rows.get(piece.y) ?? '') + piece.text)
  return [...rows.values()]
}

test('letters are as wide as the shipped fonts draw them', () => {
  expect([textWidth('神牌', 'sans', 20), textWidth('Wi', 'sans', 100), textWidth('Wi', 'sans', 100, true)]).toEqual(
    [40, 89.4 + 28.9 - 0.1, 91.5 + 30.6 - 0.2].map(n => expect.closeTo(n, 0)),
  )
  expect(textWidth('Wi', 'base/SourceHanSerifCN-Heavy', 10)).toBe(textWidth('Wi', 'serif', 10))
  expect(textWidth('e\u0301\ufe0f', 'sans', 10)).toBe(textWidth('e', 'sans', 10))
})

test.each<[text: string, units: number, ...lines: string[]]>([
  ['一二三四五六七', 60, '一二三', '四五六', '七'],
  ['一二三，四', 60, '一二', '三，四'],
  ['一二《三》', 60, '一二', '《三》'],
  ['第Ⅳ关', 60, '第IV关'],
  ['配置5个卡组', 60, '配置', '5个卡', '组'],
  ['go to Valhalla', 60, 'go to ', 'Valhalla'.slice(0, 6), 'Valhalla'.slice(6)],
  ['得到 100 金币', 70, '得到 ', '100 金', '币'],
  ['一\n\n二', 0, '一', '二'],
  ['好😀好', 40, '好😀', '好'],
])('%s wraps at %i', (text, maxWidth, ...expected) => {
  const block = write(text, { maxWidth })
  expect(lines(block)).toEqual(expected)
  // '一\n\n二' makes three lines, but the empty one is missing from the expected rows.
  expect(block.height).toBe(30 * (text.includes('\n\n') ? 3 : expected.length))
})

test('runs stand side by side on one baseline; lines are aligned among themselves', () => {
  const block = write('一<size=40>二</size>三\n四', { align: 'right', lineHeight: 0 })
  const [one, two, three, four] = block.pieces as Extract<Piece, { text: string }>[]
  expect([one!.x, two!.x, three!.x, four!.x]).toEqual([0, 20, 60, 60])
  expect([one!.y, three!.y]).toEqual([two!.y, two!.y])
  // With lineHeight 0 a line is 1.4 times its largest size: 40 gives 56, 20 gives 28.
  expect([block.width, block.height, block.lineCount]).toEqual([80, 56 + 28, 2])
})

test('too many lines end in dots', () => {
  const block = write('一二三四五六七', { maxWidth: 60, maxLines: 2 })
  // Three letters already fill 60, so 六 gives way to the dots.
  expect(lines(block)).toEqual(['一二三', '四五…'])
  expect(block.width).toBe(60)
})

test('pictures take their place between letters', () => {
  family(/^inline\/gem$/, () => ({ w: 60, h: 30, paint() {} }))
  // Height 20 of a 60 by 30 picture makes it 40 wide. The offset moves only the second picture,
  // from 60 to 62; the letter after it still starts at 100.
  const { pieces, width } = write('一<img src="inline/gem" height=20/><img src="inline/gem" height=20 offset=2,-4/>二')
  expect(pieces.slice(1)).toMatchObject([
    { x: 20, y: 5, w: 40, h: 20 },
    { x: 62, y: 14, w: 40, h: 20 },
    { x: 100, text: '二' },
  ])
  expect(width).toBe(120)
})

test('a finger beside short links means the nearest one, if it is near enough', () => {
  const block = write(
    '一<color=#fff click="a" param="1">二</color>三<color=#fff click="a" param="2">四</color>五六七八九',
  )
  // The links cover 20 to 40 and 60 to 80. At 55 both are within 30, but the second is 5 away and
  // the first 15.
  const touched = (x: number, reach?: number) => linkAt(block, x, 15, reach)?.param
  expect([touched(30), touched(15), touched(15, 10), touched(55, 30), touched(120, 10)]).toEqual([
    '1',
    undefined,
    '1',
    '2',
    undefined,
  ])
})
