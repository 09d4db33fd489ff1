/*
 * Builds the node trees of launch and login from their layouts and checks that the first stage of
 * art covers all they show. Importing './launch' registers the painters, and `loadFirst` brings
 * the first glyphs; `loadRest` is not called here. The trees are made once, when the module loads,
 * and the tests share them: one looks up each picture's painter, one runs the painters on a blank
 * pen, one compares the texts with the letters of the first fonts.
 */
import { expect, test } from 'vitest'
import { Label, type Node, RichText } from '#engine'
import { paintedPicture } from '#engine/assets/pictures'
import { faceOf } from '#engine/text/fonts'
import { blankPen, stubCanvas } from '#test/blankCanvas'
import { fonts } from '../../bundles/fonts'
import loginPrefabs from '../../bundles/login'
import './launch'
import { artLoader } from './loader'

const scenes = import.meta.glob<() => Node>(
  [
    '../../scripts/hotUpdate/main.layout.ts',
    '../../scripts/features/login/loginscene.layout.ts',
    '../../scripts/ui/controls/buttons/waitingSign.layout.ts',
  ],
  { eager: true, import: 'default' },
)

/**
 * Takes a non-empty string `picture` from any kind of component, parents before children; an empty
 * one counts as no picture.
 */
function* picturesOf(node: Node): Generator<string> {
  for (const component of node.components) {
    const { picture } = component as { picture?: unknown }
    if (typeof picture === 'string' && picture) yield picture
  }
  for (const child of node.children) yield* picturesOf(child)
}

function* textsOf(node: Node): Generator<Label | RichText> {
  for (const part of node.components) if (part instanceof Label || part instanceof RichText) yield part
  for (const child of node.children) yield* textsOf(child)
}

const built = Object.entries({ ...scenes, ...(loginPrefabs as typeof scenes) }).map(
  ([file, make]) => [file, make()] as const,
)

test('launch and login show no picture whose painter comes later', () => {
  const unknown = built.flatMap(([file, root]) =>
    [...picturesOf(root)].filter(path => !paintedPicture(path)).map(path => `${file}: ${path}`),
  )
  // A glob skips paths that do not exist, so without this count a moved layout would go unchecked
  // and the test still pass.
  expect(Object.keys(scenes)).toHaveLength(3)
  expect(unknown).toEqual([])
})

test('launch and login show no glyph that comes later', async () => {
  stubCanvas()
  await artLoader.loadFirst()
  const shown = built.filter(([file]) => /hotUpdate|features\/login|waitingSign|confirmWin|privacysWin/.test(file))
  for (const path of new Set(shown.flatMap(([, root]) => [...picturesOf(root)]))) {
    const { w, h, paint } = paintedPicture(path)!
    expect(() => paint(blankPen(), w, h), path).not.toThrow()
  }
})

test('launch and login write no letter that comes later', () => {
  const missing = built.flatMap(([file, root]) =>
    [...textsOf(root)].flatMap(({ text, font, bold }) => {
      const { family, weight } = faceOf(font, bold)
      // A face without a font marked 'first' gives undefined here, and the next line then throws,
      // which also fails the test.
      const first = fonts.find(each => each.family === family && each.weight === weight && each.when === 'first')!
      // Tags and white space need no letters: `<b>Hi</b> you` leaves 'Hiyou'. The spread keeps
      // characters beyond 16 bits whole.
      const letters = [...text.replace(/<.*?>|\s/g, '')].filter(letter => !first.characters!.includes(letter))
      return letters.length ? [`${file}: ${letters.join('')} in ${family}`] : []
    }),
  )
  expect(missing).toEqual([])
})
