/*
 * Drives clips and skeletons in a world started before each test and compares the posed values
 * with a log of what was reported. Callbacks and the 'finished' listener push into the same `said`
 * list, so a comparison checks their order as well as their presence. Times are picked against the
 * 1/60 s step: a clip of 0.2 s ends after 12 steps.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { at, Clips, clip, drawn, loop, make, node, rig, Skeleton, scenes, track } from '#engine'
import { start, type World } from '#test/harness'

let g: World
let said: string[]
/**
 * Returns the callback instead of logging at once, so it can be handed over as a clip event or as
 * `done`.
 */
const say = (what: string) => () => void said.push(what)

beforeEach(async () => {
  g = await start()
  said = []
})

/**
 * `show` has number keys and three events, while `winExit` has a string track, which jumps instead
 * of blending. The listener logs 'finished' beside the clip's own events.
 */
function player() {
  const thing = node('thing')
  const clips = thing.add(Clips, {
    clips: {
      show: clip(
        track(thing, 'x', [0, 10], [0.1, 20], [0.2, 0, 'sineOut']),
        at(0, say('first')),
        at(0.1, say('middle')),
        at(0.2, say('last')),
      ),
      winExit: clip(track(thing, 'name', [0, 'a'], [0.1, 'b']), track(thing, 'y', [0.1, 7])),
    },
  })
  thing.on('finished', name => said.push(`finished ${name}`))
  scenes.root.addChild(thing)
  return { thing, clips }
}

describe('clips', () => {
  test('poses at once, passes its events, ends on the last key and reports it', () => {
    const { thing, clips } = player()
    clips.play('show', { done: say('done') })
    // `play` poses the first moment at once, but events fire only in a step, so even the one at 0
    // is still to come.
    expect([thing.x, said]).toEqual([10, []])
    g.steps(3)
    // Three steps are 0.05 s, half of the way from 10 to 20.
    expect([thing.x, said]).toEqual([15, ['first']])
    g.steps(9)
    expect(thing.x).toBe(0)
    expect(said).toEqual(['first', 'middle', 'last', 'finished show', 'done'])
    expect([clips.playing, loop.busy().movers]).toEqual(['', 0])
  })

  // Looping, the last moment of one round and the first of the next fall in the same step. So 25
  // steps give two rounds of 12 and the `first` of a third; backwards, 19 steps give one round,
  // then `last` and `middle` again.
  test.each([
    ['backwards', { speed: -1 }, 12, ['last', 'middle', 'first', 'finished show']],
    ['fast', { speed: 4 }, 3, ['first', 'middle', 'last', 'finished show']],
    ['in a loop', { loop: true }, 25, ['first', 'middle', 'last', 'first', 'middle', 'last', 'first']],
    ['backwards in a loop', { loop: true, speed: -1 }, 19, ['last', 'middle', 'first', 'last', 'middle']],
  ])('%s', (_, play, steps, events) => {
    const { clips } = player()
    clips.play('show', play)
    g.steps(steps)
    expect(said).toEqual(events)
  })

  test('names, jumps to the end, values that are no numbers', () => {
    const { thing, clips } = player()
    expect([clips.named('Exit'), clips.named('none'), clips.seconds('show'), clips.seconds('none')]).toEqual([
      'winExit',
      '',
      0.2,
      0,
    ])
    clips.play('winExit', { done: say('done') })
    // Five steps are about 0.083 s, short of the key at 0.1, so the name has not jumped yet.
    g.steps(5)
    expect(thing.name).toBe('a')
    clips.toEnd()
    expect([thing.name, thing.y, said]).toEqual(['b', 7, []])
    // `toEnd` only poses; the step after it finds the time past the end and reports.
    g.steps(1)
    expect(said).toEqual(['finished winExit', 'done'])
  })

  test('an unknown clip still ends; another play or the end of the node drops the callback', () => {
    const { thing, clips } = player()
    // A missing clip lasts 0.5 s: nothing is reported after 0.45 s, and the end has come after
    // 0.55 s.
    clips.play('none', { done: say('none') })
    g.advance(0.45)
    expect(said).toEqual([])
    g.advance(0.1)
    // `splice(0)` also empties the log for the next part.
    expect(said.splice(0)).toEqual(['finished none', 'none'])
    clips.play('none', { done: say('replaced') })
    // The second `play` stops the first, which drops its `done` without a 'finished'. Hiding the
    // node afterwards does not hold up the end.
    clips.play('none', { done: say('kept') })
    thing.active = false
    g.advance(1)
    expect(said.splice(0)).toEqual(['finished none', 'kept'])
    clips.play('none', { done: say('dead') })
    thing.destroy()
    g.advance(1)
    expect(said).toEqual([])
  })
})

test('the first clip begins once its node is seen, unless another one was played behind the last picture', () => {
  const waiting: (() => void)[] = []
  // Holds the callbacks back, as if the last picture were still standing; the test decides when
  // the node is seen.
  const whenSeen = vi.spyOn(loop, 'whenSeen').mockImplementation(fn => void waiting.push(fn))
  onTestFinished(() => whenSeen.mockRestore())
  const thing = node('thing')
  const move = (to: number) => clip(track(thing, 'x', [0, 0], [0.1, to]))
  const clips = thing.add(Clips, { clips: { enter: move(1), open: move(2) }, first: 'enter', auto: true })
  scenes.root.addChild(thing)
  g.advance(1)
  expect(thing.x).toBe(0)
  // Playing anything clears `auto`, so the waiting callback does nothing later. Otherwise `enter`
  // would take over and x would end at 1.
  clips.play('open')
  g.advance(1)
  for (const begin of waiting) begin()
  g.advance(1)
  expect(thing.x).toBe(2)
})

describe('skeletons', () => {
  class Glow extends drawn({ color: 0xffffff }) {}
  const glow = make(Glow)
  // The pattern sees the path without its leading 'resruntime/animate/'. The captured word names
  // the clip, so 'test/hit' has a clip `hit`.
  rig(/^test\/(\w+)$/, ([, kind]) => {
    const arm = node('arm', { x: 3 })
    const root = glow('root', { color: 0xff8000 }, arm).node
    return { root, bones: { 'root/arm': arm }, clips: { [kind!]: clip(track(arm, 'x', [0, 3], [0.1, 9])) } }
  })

  test('shows the rig of its path, and followers move on to the next', () => {
    const skeleton = scenes.root.addChild(node('s')).add(Skeleton, { path: 'resruntime/animate/test/hit' })
    const picture = node('picture')
    skeleton.attach('root/arm', picture)
    skeleton.color = 0x8080ff
    // Channels are multiplied as shares of 255: red 255 * 128 gives 0x80, green 128 * 128 gives
    // 0x40, blue 0 stays 0.
    expect(skeleton.node.getDeep(Glow)!.color).toBe(0x804000)
    skeleton.play('hit', { done: say('hit') })
    g.advance(0.1)
    expect([picture.parent!.x, said]).toEqual([9, ['hit']])
    const old = picture.parent
    // The follower moves to the new arm before the old rig is destroyed, so it survives the
    // change.
    skeleton.path = 'test/born'
    expect([picture.parent!.name, picture.parent !== old, picture.shown, old!.alive]).toEqual([
      'arm',
      true,
      true,
      false,
    ])
    expect(skeleton.node.getDeep(Glow)!.color).toBe(0x804000)
    skeleton.clear()
    // Without a rig the follower hangs on the skeleton's own node, as its only child.
    expect([picture.parent, skeleton.node.children.length]).toEqual([skeleton.node, 1])
  })

  test('one that does not exist takes its time and reports the end', () => {
    const skeleton = scenes.root.addChild(node('s')).add(Skeleton, { path: 'no/such' })
    skeleton.play('animation', { done: say('done') })
    g.advance(0.6)
    expect(said).toEqual(['done'])
  })
})

test('a clip grows out of what stands before it', () => {
  const { thing, clips } = player()
  clips.clips.up = clip(track(thing, 'y', [0, 100], [1, 100]))
  // With `mix`, y starts from the value it had, 0, although the clip holds 100 throughout. Three
  // steps are half of 0.1 s and give 50.
  clips.play('up', { mix: 0.1 })
  const seen = [thing.y]
  for (let i = 0; i < 3; i++) {
    g.steps(3)
    seen.push(Math.round(thing.y))
  }
  expect(seen).toEqual([0, 50, 100, 100])
})
