// What the game loads by path. Each import() becomes one file of the build, with what only it needs.
import { assets, type Node } from '#engine'

type Prefab = () => Node
type Files<T> = Record<string, T>

/** '../assets/prefabs/win/confirmWin.ts' -> 'prefabs/win/confirmWin' */
function byPath<T>(files: Files<T>): Files<T> {
  const entries = Object.entries(files)
  return Object.fromEntries(entries.map(([file, value]) => [file.replace(/^\.\.\/assets\/|\.\w+$/g, ''), value]))
}

const bundles = {
  login: () => import('./login'),
  lobby: () => import('./lobby'),
  features: () => import('./features'),
  battle: () => import('./battle'),
}
type Bundle = keyof typeof bundles
const all = Object.keys(bundles) as Bundle[]

/** A scene comes with the prefabs that it opens at once; these two do not wait for the others. */
const early: Record<string, Bundle[]> = {
  'scenes/main': [],
  'scenes/loginscene': ['login'],
  'scenes/lobbyscene': ['login', 'lobby'],
}

// Launch and login have their painters at once; all others come with the prefabs that show what they paint.
import.meta.glob('../assets/art/launch.ts', { eager: true })
const painters = import.meta.glob('../assets/art/index.ts')

async function prefabs(names: Bundle[]): Promise<Files<Prefab>> {
  const art = names.includes('lobby') ? Object.values(painters).map(bring => bring()) : []
  const [files] = await Promise.all([Promise.all(names.map(name => bundles[name]())), ...art])
  return byPath(Object.assign({}, ...files.map(file => file.default)) as Files<Prefab>)
}

const scenes = byPath(import.meta.glob<Prefab>(['../assets/scenes/*.ts', '!**/_*.ts'], { import: 'default' }))
const withPrefabs = (path: string, load: () => Promise<Prefab>) => async () => {
  const [scene, files] = await Promise.all([load(), prefabs(early[path] ?? all)])
  return { ...files, [path]: scene }
}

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

const everything = () => prefabs(all)

assets.serve({
  folders: {
    prefabs: everything,
    adventure: everything,
    workshop: everything,
    ...Object.fromEntries(Object.entries(scenes).map(([path, load]) => [path, withPrefabs(path, load)])),
  },
  tables: byPath(import.meta.glob<unknown>('../assets/config/*.json', { import: 'default' })),
  pictures: withUrl(shipped.pictures),
  sounds: withUrl(shipped.sounds),
})
