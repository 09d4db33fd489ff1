// What the game loads by path. Each import() becomes one file of the build, with what only it needs. Launch and login come
// with the first.
import { unpackTable } from '#assets/packedTable'
import { launchTables } from '#common/tables/rows'
import { assets, type Node } from '#engine'
import loginscene from '#features/login/loginscene.layout'
import main from '#hotUpdate/main.layout'
import login from './login'

type Prefab = () => Node
type Files<T> = Record<string, T>

/** '../assets/config/user.json' -> 'config/user' */
function byPath<T>(files: Files<T>): Files<T> {
  const entries = Object.entries(files)
  return Object.fromEntries(entries.map(([file, value]) => [file.replace(/^\.\.\/assets\/|\.\w+$/g, ''), value]))
}

/** '../scripts/ui/windows/confirmWin.layout.ts' -> 'confirmWin', which all keys that end so find. */
function byName<T>(files: Files<T>): Files<T> {
  const entries = Object.entries(files)
  return Object.fromEntries(entries.map(([file, value]) => [file.replace(/^.*\/|\.layout\.ts$/g, ''), value]))
}

const bundles = {
  login: async () => ({ default: login }),
  lobby: () => import('./lobby'),
  features: () => import('./features'),
  battle: () => import('./battle'),
  adventure: () => import('./adventure'),
  workshop: () => import('./workshop'),
}
type Bundle = keyof typeof bundles
const common: Bundle[] = ['login', 'lobby', 'features', 'battle']

/** A scene comes with the prefabs that it opens at once. The others need all common ones. */
const needed: Record<string, Bundle[]> = {
  main: [],
  loginscene: ['login'],
  lobbyscene: ['login', 'lobby'],
  adventurescene: [...common, 'adventure'],
  workshopscene: [...common, 'workshop'],
}

// Launch and login have their painters at once; all others come with the prefabs that show what they paint.
import.meta.glob('../assets/art/launch.ts', { eager: true })
const painters = import.meta.glob('../assets/art/index.ts')

async function prefabs(names: Bundle[]): Promise<Files<Prefab>> {
  const art = names.includes('lobby') ? Object.values(painters).map(bring => bring()) : []
  const [files] = await Promise.all([Promise.all(names.map(name => bundles[name]())), ...art])
  return byName(Object.assign({}, ...files.map(file => file.default)) as Files<Prefab>)
}

const scenes: Files<() => Promise<Prefab>> = {
  main: async () => main,
  loginscene: async () => loginscene,
  ...byName(
    import.meta.glob<Prefab>(['../scripts/**/*scene*.layout.ts', '!**/loginscene.layout.ts'], { import: 'default' }),
  ),
}
const withPrefabs = (name: string, load: () => Promise<Prefab>) => async () => {
  const [scene, files] = await Promise.all([load(), prefabs(needed[name] ?? common)])
  return { ...files, [`scenes/${name}`]: scene }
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

assets.serve({
  folders: {
    prefabs: () => prefabs(common),
    adventure: () => prefabs(['adventure']),
    workshop: () => prefabs(['workshop']),
    ...Object.fromEntries(Object.entries(scenes).map(([name, load]) => [`scenes/${name}`, withPrefabs(name, load)])),
  },
  tables: {
    ...Object.fromEntries(
      launchTables.map(name => [
        `config/${name}`,
        async () => unpackTable((await import('#assets/launchTables')).default[name]),
      ]),
    ),
    'config/workshop': async () => unpackTable((await import('../assets/config/workshop.json')).default),
  },
  pictures: withUrl(shipped.pictures),
  sounds: withUrl(shipped.sounds),
})
