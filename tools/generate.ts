// Makes generated/: what the build derives from sources and installed packages.
import { existsSync } from 'node:fs'

const generators = ['schema', 'glyphs', 'fonts', 'files']

for (const name of generators) {
  const file = new URL(`./${name}.ts`, import.meta.url)
  if (!existsSync(file)) continue
  const { generate } = (await import(file.href)) as { generate: () => Promise<void> }
  await generate()
}
