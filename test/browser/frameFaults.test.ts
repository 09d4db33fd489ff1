/*
 * Feeds short invented films to `faultsIn` and compares its reports with patterns. A film is a
 * list of frames, and a frame a list of things, seen or not; its index serves as its time. A case
 * without patterns must bring no report at all.
 */
import { expect, test } from 'vitest'
import { faultsIn } from './frameFaults'
import type { Frame, Thing } from './frameFilm'

let id = 0
const thing = (path: string, part: string, more: Partial<Thing>): Thing => ({
  id: ++id,
  path,
  part,
  partId: 0,
  isSeen: true,
  box: [0, 0, 100, 50],
  text: '',
  picture: '',
  ...more,
})
const lobby = Array.from({ length: 9 }, (_, i) => thing(`lobby/${i}`, 'lobby', { picture: 'kit/chip' }))
const plate = thing('shop/buy', 'shop', { picture: 'kit/button_primary' })
const word = thing('shop/buy/text', 'shop', { text: '购买', box: [20, 10, 80, 40] })
/**
 * Plate, word and seven chips make nine things, as many as the lobby has. The last case counts on
 * both numbers.
 */
const shop = [plate, word, ...Array.from({ length: 7 }, (_, i) => thing(`shop/${i}`, 'shop', { picture: 'kit/chip' }))]
const ground = thing('shop/bg', 'shop', { picture: 'popup/bg_shop' })
/**
 * Copies keep their id and path, so a hidden thing is still the same one in the next frame.
 */
const unseen = (things: Thing[]) => things.map(one => ({ ...one, isSeen: false }))

const cases: [what: string, film: Thing[][], faults: RegExp[]][] = [
  ['a window that comes as a whole', [lobby, [...lobby, ...unseen(shop)], [...lobby, ...shop]], []],
  ['a window that covers what is late', [[...unseen(lobby), ground, ...shop]], []],
  [
    'a lobby that comes back without a button',
    [lobby, shop, [...lobby.slice(1), ...unseen(lobby.slice(0, 1))]],
    [/lobby in pieces.*:\n.*lobby\/0/],
  ],
  ['words that were there before their plate', [[word], [...unseen([plate]), word], [plate, word]], []],
  [
    'a button without its plate',
    [[...unseen([plate]), word]],
    [/nothing:\n.*购买.* without shop\/buy/, /shop in pieces/],
  ],
  [
    'a button that goes away for a while',
    [lobby, [...unseen(lobby.slice(0, 1)), ...lobby.slice(1)]],
    [/gone.*:\n.*lobby\/0/],
  ],
  [
    'a lobby that is empty until the window comes',
    [lobby, unseen(shop), shop],
    [/an empty screen:\n.*0 things, 9 before and 9/],
  ],
]

test.each(cases)('%s', async (_, film, faults) => {
  const frames: Frame[] = film.map((things, at) => ({ after: 'a tap', at, things, kept: 0 }))
  const found = await faultsIn(frames)
  // Compared place by place, so the number of reports and their order count too.
  expect(found).toEqual(faults.map(fault => expect.stringMatching(fault)))
})
