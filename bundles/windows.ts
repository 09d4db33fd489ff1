// The windows of each feature come in one file, with what only they need, and those of battles in another: a tap waits for
// that one alone. Their names are known before.
import { assets, type Bundle } from '#engine'
import { byName, nameOf, type Prefab } from './byName'

type Files = Record<string, Prefab>

/** What players want first; all others follow. */
const first = ['match', 'quest', 'signin', 'activity', 'social', 'collection', 'shop', 'battle']

// Announcements come with the login, and the lobby has no windows.
const features = import.meta.glob<Files>(['../scripts/features/*/feature.ts', '!**/{announce,lobby}/feature.ts'], {
  query: '?layouts',
  import: 'default',
})
const layouts = Object.keys(import.meta.glob(['../scripts/{battle,features}/**/*.layout.ts', '!**/*scene*.layout.ts']))

const files = { ...features, '../scripts/battle/': async () => (await import('./battle')).default }

/** By the name of their folder. */
export const windows: Record<string, Bundle> = Object.fromEntries(
  Object.entries(files).map(([file, load]) => {
    const folder = file.slice(0, file.lastIndexOf('/') + 1)
    const names = layouts.filter(layout => layout.startsWith(folder)).map(nameOf)
    return [folder.split('/').at(-2), { names, bring: async () => byName(await load()) }]
  }),
)

const order = new Set([...first, ...Object.keys(windows)])
assets.serve({ bundles: Object.fromEntries([...order].map(name => [`windows/${name}`, windows[name]!])) })
