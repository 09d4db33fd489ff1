// What the game loads by path. Each import() becomes one file of the build, with what only it needs. Launch and login come
// with the first.
import { unpackTable } from '#assets/packedTable'
import { gameTables } from '#common/tables/rows'
import { assets } from '#engine'
import loginscene from '#features/login/loginscene.layout'
import main from '#hotUpdate/main.layout'
import globalConf from '../assets/config/global_conf.json'
import { byName, nameOf, type Prefab } from './byName'
import login from './login'

type Files<T> = Record<string, T>

/** '../assets/config/user.json' -> 'config/user' */
function byPath<T>(files: Files<T>): Files<T> {
  const entries = Object.entries(files)
  return Object.fromEntries(entries.map(([file, value]) => [file.replace(/^\.\.\/assets\/|\.\w+$/g, ''), value]))
}

// Launch and login have their painters at once; all others come with the lobby.
import.meta.glob('../assets/art/launch.ts', { eager: true })
const painters = import.meta.glob('../assets/art/index.ts')

/** What every scene behind the login is made of. */
async function lobby() {
  const [files] = await Promise.all([import('./lobby'), ...Object.values(painters).map(bring => bring())])
  return files
}

async function prefabs(isWanted = (_name: string) => true): Promise<Files<Prefab>> {
  const { tiles, windows } = await lobby()
  const names = Object.keys(windows).filter(isWanted)
  return Object.assign(
    byName({ ...login, ...tiles }),
    ...(await Promise.all(names.map(name => windows[name]!.bring()))),
  )
}

const scenes = import.meta.glob<Prefab>(['../scripts/**/*scene*.layout.ts', '!**/loginscene.layout.ts'], {
  import: 'default',
})
/** A scene comes with the windows of the folders in which it lies: it opens them at once. */
const withPrefabs = (file: string, load: () => Promise<Prefab>) => async () => {
  const [scene, files] = await Promise.all([load(), prefabs(name => file.includes(`/${name}/`))])
  return { ...files, [`scenes/${nameOf(file)}`]: scene }
}

const urls = byPath(
  import.meta.glob<string>('../assets/**/*.{png,jpg,webp,mp3,ogg,m4a,wav}', {
    eager: true,
    query: '?url',
    import: 'default',
  }),
)
const films = byPath(
  import.meta.glob<string>('../assets/**/*.{mp4,webm}', { eager: true, query: '?url', import: 'default' }),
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
    features: async () => {
      await import('../scripts/features/index')
      return {}
    },
    prefabs: () => prefabs(),
    adventure: () => prefabs(name => /adventure|spirit/.test(name)),
    workshop: () => prefabs(name => name === 'workshop'),
    'scenes/main': async () => ({ 'scenes/main': main }),
    'scenes/loginscene': async () => ({ ...byName(login), 'scenes/loginscene': loginscene }),
    ...Object.fromEntries(
      Object.entries(scenes).map(([file, load]) => [`scenes/${nameOf(file)}`, withPrefabs(file, load)]),
    ),
  },
  tables: {
    'config/global_conf': async () => unpackTable(globalConf),
    ...Object.fromEntries(
      gameTables.map(name => [
        `config/${name}`,
        async () => unpackTable((await import('#assets/gameTables')).default[name]),
      ]),
    ),
    'config/workshop': async () => unpackTable((await import('../assets/config/workshop.json')).default),
  },
  pictures: withUrl(shipped.pictures),
  sounds: withUrl(shipped.sounds),
  films,
})
