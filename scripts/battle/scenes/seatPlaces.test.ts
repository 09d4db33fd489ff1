import { beforeEach, expect, test } from 'vitest'
import { DirectionType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { fixedPlaces, topRow } from './seatPlaces'

const { left, right } = DirectionType

beforeEach(() => {
  GameCore.isNative = true
  return () => {
    GameCore.isNative = true
  }
})

test('five seats over the table of eight players stand apart evenly, their faces to the middle', () => {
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
