/*
 * Drives the one shared asset loader, and a sound source, with small made-up sources and a clock
 * that moves only when a test moves it. The sources are served once, and what is loaded stays
 * loaded from test to test, so the order of the tests counts: the first must find `test-win` still
 * unloaded. Answers gather in `said` through `say`; a test that goes on often empties the list
 * with `splice(0)`.
 */
import { beforeEach, expect, test } from 'vitest'
import { AudioSource, assets, family, node, rig, Skeleton, soundFamily } from '#engine'
import { start, type World } from '#test/harness'

let g: World
let said: string[]
/**
 * Once true it stays true, and `test-broken` can be loaded.
 */
let luck = false
const say = (what: string) => (ok?: boolean) => void said.push(`${what} ${ok ?? ''}`.trim())

assets.serve({
  folders: {
    'test-win': async () => ({ 'test-win/shop': () => node('shop') }),
    'test-stuck': () => new Promise(() => {}),
    'test-broken': async () => {
      if (!luck) throw new Error('no network')
      return { 'test-broken/a': () => node('a') }
    },
  },
  tables: { 'test-config/heroes': async () => [{ Id: 1 }], 'test-config/items': async () => [] },
  pictures: { 'resruntime/test_art/9': { url: '/9.png', w: 50, h: 60 } },
  sounds: { 'resruntime/test_dub/real': { url: '/real.mp3', seconds: 2.5 } },
})
// The size follows from the path: `test_art/3` is 30 wide. For 9 there is also a shipped file,
// with other numbers.
family(/^test_art\/(\d+)$/, ([, id]) => ({ w: 10 * +id!, h: 20, slice: [1, 2, 3, 4], paint() {} }))
soundFamily(/^test_dub\//, () => ({ seconds: 0.5, samples: rate => new Float32Array(rate / 2) }))

/**
 * Promises come first, then one step: the loader hands its answers to the next frame, so without
 * the step none would arrive.
 */
async function settle(): Promise<void> {
  await new Promise(resolve => setImmediate(resolve))
  g.steps(1)
}

beforeEach(async () => {
  g = await start()
  said = []
})

test('folders and tables: nothing before they are loaded, then at once', async () => {
  expect([assets.prefab('test-win/shop'), assets.table('test-config/heroes')]).toEqual([null, null])
  assets.loadDir('test-config', say('tables'), (n, of) => said.push(`${n}/${of}`))
  assets.load('test-win/shop', say('shop'))
  expect(said).toEqual([])
  await settle()
  // Both tables count towards the progress of `test-config`, and the last one also ends that load.
  expect(said.splice(0)).toEqual(['1/2', '2/2', 'tables true', 'shop true'])
  expect(assets.prefab('test-win/shop')!().name).toBe('shop')
  expect(assets.table('test-config/heroes')).toEqual([{ Id: 1 }])
  // What is already there is still answered a frame later, not within the call.
  assets.load('test-win/shop', say('again'))
  expect(said).toEqual([])
  g.steps(1)
  expect(said).toEqual(['again true'])
})

// The first path has no source and so counts as art. The second has one, but the loaded folder
// lacks it. The third lies in the same folder, yet its ending marks it as a picture.
test.each([
  ['art, which always exists', 'popup/ladder/frame', 'true'],
  ['a prefab that is not in its folder', 'test-win/none', 'false'],
  ['a picture in a folder of prefabs', 'test-win/bg/spriteFrame', 'true'],
])('load answers for %s', async (_, path, ok) => {
  assets.load(path, say(''))
  await settle()
  expect(said).toEqual([ok])
})

test('a load that fails or hangs is answered once, after further attempts, and may succeed later', async () => {
  assets.load('test-broken/a', say('broken'))
  // These are the loader's own pauses: attempts at 0 s, about 1 s and about 4 s, all before the 8
  // s limit. Nothing may be answered in between.
  for (const pause of [1, 3]) {
    await settle()
    expect(said).toEqual([])
    g.advance(pause)
  }
  // Not `settle` here: the reported error comes out of the next step, which has to be caught.
  await new Promise(resolve => setImmediate(resolve))
  expect(() => g.steps(1)).toThrow('no network')
  assets.loadDir('test-stuck', say('stuck'))
  g.advance(9)
  expect(said.splice(0)).toEqual(['broken false', 'stuck false'])
  // A failed job is forgotten, so this begins anew. The first attempt still fails; luck turns
  // before the retry a second later.
  assets.load('test-broken/a', say('broken'))
  await settle()
  luck = true
  g.advance(1)
  await settle()
  expect(said).toEqual(['broken true'])
})

// Each bundle hangs until its entry in `arrivals` is called, so the test decides when a line gets
// free.
test('a prefab of a bundle waits for that one alone, and nothing is loaded ahead meanwhile', async () => {
  const begun: string[] = []
  const arrivals: Record<string, () => void> = {}
  const bundles = Object.fromEntries(
    ['chat', 'mail', 'guild', 'quest', 'shop', 'bag'].map(name => {
      const bring = async () => {
        begun.push(name)
        await new Promise<void>(arrive => (arrivals[name] = arrive))
        return { [name]: () => node(name) }
      }
      return [`test-ahead/${name}`, { names: [name], bring }]
    }),
  )
  assets.serve({ folders: { 'test-all': () => new Promise(() => {}) }, bundles })
  // `chat` already has a job when the whole folder is asked for, so it isn't queued twice. Two
  // preloads at once are the limit, and the other four wait.
  for (const dir of ['test-ahead/chat', 'test-ahead']) assets.preloadDir(dir)
  expect(begun.splice(0)).toEqual(['chat', 'mail'])
  // The last part of the path leads to the bundle `test-ahead/guild`, so the folder `test-all`,
  // which never arrives, isn't asked. A load that is waited for ignores the limit of two.
  assets.load('test-all/win/guild', say('guild'))
  expect([assets.awaits('test-all/win/guild'), begun.splice(0)]).toEqual([true, ['guild']])
  // This frees a place, but nothing moves up while somebody waits for `guild`.
  arrivals.chat!()
  await settle()
  expect([said, begun]).toEqual([[], []])
  arrivals.guild!()
  await settle()
  expect([said.splice(0), assets.awaits('test-all/win/guild'), assets.has('test-all/guild')]).toEqual([
    ['guild true'],
    false,
    true,
  ])
  // `guild` was still queued, but its job is done and its turn passes at once. `mail` keeps the
  // other place, so just `quest` begins.
  expect(begun.splice(0)).toEqual(['quest'])

  assets.loadDir('test-stuck', say('stuck'))
  arrivals.mail!()
  await settle()
  expect(begun).toEqual([])
  // The time limit ends the wait for `test-stuck`, and that lets the queue go on, though the
  // folder itself never came.
  g.advance(8)
  expect([said, begun]).toEqual([['stuck false'], ['shop']])
})

test('a table is loaded although a prefab of its name is there', async () => {
  assets.serve({
    folders: { 'test-tiles': async () => ({ gift: () => node('gift') }) },
    tables: { 'test-rows/gift': async () => [{ Id: 2 }] },
  })
  assets.load('test-tiles/gift', say('tile'))
  await settle()
  // If the loaded prefab `gift` counted for this path, the load would answer true without bringing
  // the table.
  assets.load('test-rows/gift', say('table'))
  await settle()
  expect([said, assets.table('test-rows/gift')]).toEqual([['tile true', 'table true'], [{ Id: 2 }]])
})

test('pictures have their size at once; a shipped file wins over its family and keeps its insets', () => {
  // For 9 the file's 50 by 60 replaces the family's 90 by 20, while the four insets still come
  // from the family.
  const sizes = ['test_art/3', 'resruntime/test_art/3/spriteFrame', 'test_art/9'].map(path => {
    const { path: key, w, h, slice } = assets.picture(path)!
    return [key, w, h, slice!.length]
  })
  expect(sizes).toEqual([
    ['test_art/3', 30, 20, 4],
    ['test_art/3', 30, 20, 4],
    ['test_art/9', 50, 60, 4],
  ])
})

test('a path with a skeleton gives a node that plays it', () => {
  rig(/^test_fx\/shine$/, () => ({ root: node('root'), clips: {} }))
  expect(assets.prefab('resruntime/animate/test_fx/shine')!().need(Skeleton).node.name).toBe('shine')
  expect(assets.prefab('test_fx/none')).toBeNull()
})

test('sweep frees what nobody holds', () => {
  const freed: string[] = []
  const sweeper = (held: (path: string) => boolean) => freed.push(...['a', 'b'].filter(path => !held(path)))
  assets.sweepers.add(sweeper)
  // Both spellings count for one picture: two holds less one drop leave 1, so the first sweep
  // frees only `b`.
  assets.hold('resruntime/a/spriteFrame')
  assets.hold('a')
  assets.drop('a')
  assets.sweep()
  assets.drop('a')
  // One drop too many leaves no debt: the next hold counts 1 again, and its drop frees `a`.
  assets.drop('a')
  assets.hold('a')
  assets.drop('a')
  assets.sweep()
  assets.sweepers.delete(sweeper)
  expect(freed).toEqual(['b', 'a', 'b'])
})

test('a sound source runs by the clock and reports start and end', () => {
  const source = new AudioSource()
  source.on('started', say('started'))
  source.on('ended', say('ended'))
  source.path = 'resruntime/test_dub/hello'
  source.play()
  expect([source.playing, source.seconds, said]).toEqual([true, 0.5, []])
  // Only time spent playing counts: 0.25 and 0.2 make 0.45 of 0.5 s, and the last 0.1 passes the
  // end. The second in the pause adds nothing, and resuming doesn't report a second start.
  g.advance(0.25)
  source.pause()
  g.advance(1)
  source.resume()
  g.advance(0.2)
  expect([source.playing, said]).toEqual([true, ['started resruntime/test_dub/hello']])
  g.advance(0.1)
  expect([source.playing, said.length]).toEqual([false, 2])
  // Stopped before the next frame, it never reports its start; `playOnce` reports nothing at all.
  source.play()
  source.stop()
  source.playOnce('test_dub/other')
  source.loop = true
  source.path = 'resruntime/test_dub/real'
  expect(source.seconds).toBe(2.5)
  source.play()
  // Over two rounds of 2.5 s: a loop sets no end, so only its start is added.
  g.advance(6)
  expect([source.playing, said.length]).toEqual([true, 3])
})
