/*
 * Holds seat places to exact numbers on a table 1600 wide with cards 150 wide, and checks for
 * several row lengths that notices keep clear of the seats.
 */
import { beforeEach, expect, test } from 'vitest'
import { DirectionType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { fixedPlaces, noticePlace, topRow } from './seatPlaces'

const { left, right } = DirectionType

beforeEach(() => {
  GameCore.isNative = true
  // Vitest runs the returned function after each test, so the switch to false further down does
  // not reach the next one.
  return () => {
    GameCore.isNative = true
  }
})

test('five seats over the table of eight players stand apart evenly, their faces to the middle', () => {
  // With nothing covered the row spans 580 to -540. Five cards leave 370 for six gaps, cut to 61,
  // so the first centre is 580 - 75 - 61 = 444 and each next one lies 211 further left.
  const row = topRow(1600, 150, 5)
  expect(row.map(({ x, y, direction }) => [x, y, direction])).toEqual([
    [444, 252, right],
    [233, 300, right],
    [22, 300, right],
    [-189, 300, left],
    [-400, 252, left],
  ])
})

test('adventures know seven places round the player', () => {
  const places = fixedPlaces(1600, 150)
  expect(places.map(({ x }) => x)).toEqual([695, 444, 233, 22, -189, -400, -655])
  expect(places.at(-1)).toMatchObject({ y: 40, direction: left, isTop: false, buffToRight: true })
  GameCore.isNative = false
  expect(fixedPlaces(1600, 150).at(-1)!.x).toBe(-695)
})

test.each([1600, 2000])('on a table %i wide notices touch none of the seats over it', tableWidth => {
  for (const count of [0, 2, 3, 4, 5]) {
    const row = count ? topRow(tableWidth, 150, count) : []
    const { x, width } = noticePlace(tableWidth, 150, row)
    // A row's middle stands higher than its ends, and its notices below it.
    const beside = count > 2 ? [row[0]!, row.at(-1)!] : count ? row : [{ x: 0 }]
    // Centres further apart than half of both widths together cannot overlap; 150 is the card's
    // width.
    for (const seat of beside) expect(Math.abs(seat.x - x)).toBeGreaterThan((width + 150) / 2)
    expect(x + width / 2).toBeLessThan(tableWidth / 2)
    expect(width).toBeGreaterThan(400)
  }
})
