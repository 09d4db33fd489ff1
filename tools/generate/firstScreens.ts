// Launch and login: their letters and glyphs are loaded before all others.
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { gods } from '#assets/art/figures/gods'
import { words_ch } from '#common/texts/words_ch'

const painters = ['assets/art/figures/torso.ts', 'assets/art/kit', 'scripts/ui/look/titleArt.ts']
const screens = [
  'index.html',
  'public/trouble.js',
  'scripts/features/login',
  'scripts/hotUpdate',
  'scripts/ui/controls/buttons/waitingSign.layout.ts',
  'scripts/ui/look/look.ts',
  'scripts/ui/look/privacyText.ts',
  'scripts/ui/scene/loadingView.layout.ts',
  'scripts/ui/windows/confirmWin.layout.ts',
  'scripts/ui/windows/privacysWin.layout.ts',
]

function read(place: string): string {
  const path = fileURLToPath(new URL(`../../${place}`, import.meta.url))
  if (!statSync(path).isDirectory()) return readFileSync(path, 'utf8')
  return readdirSync(path)
    .filter(file => !file.endsWith('.test.ts'))
    .map(file => read(`${place}/${file}`))
    .join('\n')
}

/** All that is written on them, with the words that they take from the list of words. */
export function firstTexts(): string {
  // What describes the page to others is not written on it.
  const source = screens
    .map(read)
    .join('\n')
    .replace(/<meta.*>/g, '')
  const words = [...source.matchAll(/words_ch\.(\w+)/g)].map(([, key]) => words_ch[key as keyof typeof words_ch] ?? '')
  return source + words.join('')
}

/** What names the glyphs on them: sources, and the emblems of the gods who are seen there. */
export function firstPictures(): string {
  const source = [...painters, ...screens].map(read).join('\n')
  const emblems = Object.entries(gods).flatMap(([name, { emblem }]) => (source.includes(name) ? [`'${emblem}'`] : []))
  return [source, ...emblems].join('\n')
}
