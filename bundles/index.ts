// What the game loads by path. Each import() becomes one file of the build.
import { assets, type Node } from '#engine'

type Prefab = () => Node
type Files<T> = Record<string, T>

/** '../assets/prefabs/win/confirmWin.ts' -> 'prefabs/win/confirmWin' */
function byPath<T>(files: Files<T>): Files<T> {
  const entries = Object.entries(files)
  return Object.fromEntries(entries.map(([file, value]) => [file.replace(/^\.\.\/assets\/|\.\w+$/g, ''), value]))
}

const folder = (load: () => Promise<{ default: Files<unknown> }>) => async () =>
  byPath((await load()).default) as Files<Prefab>

const scenes = byPath(import.meta.glob<Prefab>(['../assets/scenes/*.ts', '!**/_*.ts'], { import: 'default' }))
const urls = byPath(
  import.meta.glob<string>('../assets/**/*.{png,jpg,webp,mp3,ogg,m4a,wav}', {
    eager: true,
    query: '?url',
    import: 'default',
  }),
)
const shipped = Object.values(
  import.meta.glob<{ pictures: Files<{ w: number; h: number }>; sounds: Files<{ seconds: number }> }>(
    '../generated/files.json',
    { eager: true, import: 'default' },
  ),
)[0] ?? { pictures: {}, sounds: {} }

const withUrl = <T>(files: Files<T>) =>
  Object.fromEntries(Object.entries(files).map(([path, file]) => [path, { ...file, url: urls[path]! }]))

// The launch has its painters at once; all others come with the prefabs that show what they paint.
import.meta.glob('../assets/art/launch.ts', { eager: true })
const painters = import.meta.glob('../assets/art/index.ts')
const withPainters = async <T>(load: () => Promise<T>) => {
  const [files] = await Promise.all([load(), ...Object.values(painters).map(bring => bring())])
  return files
}

assets.serve({
  folders: {
    prefabs: folder(() => withPainters(() => import('./prefabs'))),
    adventure: folder(() => import('./adventure')),
    workshop: folder(() => import('./workshop')),
    ...Object.fromEntries(Object.entries(scenes).map(([path, load]) => [path, async () => ({ [path]: await load() })])),
  },
  tables: byPath(import.meta.glob<unknown>('../assets/config/*.json', { import: 'default' })),
  pictures: withUrl(shipped.pictures),
  sounds: withUrl(shipped.sounds),
})
