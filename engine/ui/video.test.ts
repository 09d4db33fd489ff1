import { afterEach, expect, test } from 'vitest'
import { assets } from '#engine/assets/assets'
import { useOverlay } from './overlay'
import { type Video, video } from './video'

afterEach(() => {
  useOverlay(null)
  assets.serve({ films: {} })
})

test('only a film that is shipped is asked for; any other one is over at once', () => {
  const told: string[] = []
  useOverlay({ open: film => told.push(`shows ${(film as Video).address}`), close() {}, write() {} })
  assets.serve({ films: { 'test/story': '/story.mp4' } })
  const film = video('film', { path: 'test/none' })
  film.node.on('completed', () => told.push('completed'))
  film.play()
  film.path = 'test/story'
  film.play()
  expect([told, film.playing]).toEqual([['completed', 'shows /story.mp4'], true])
})
