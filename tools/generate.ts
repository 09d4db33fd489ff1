// Makes generated/: what the build derives from sources and installed packages.
const generators = ['schema', 'glyphs', 'fonts', 'files']

for (const name of generators) {
  const { generate } = (await import(`./generate/${name}.ts`)) as { generate: () => Promise<void> }
  await generate()
}

export {}
