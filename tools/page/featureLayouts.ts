import type { Plugin } from 'vite'

/** `feature.ts?layouts` has all layouts of its feature, so that they come in one file; what it is named after is the folder. */
export const featureLayouts: Plugin = {
  name: 'feature-layouts',
  load: {
    filter: { id: /\/feature\.ts\?layouts$/ },
    handler: () =>
      `export default import.meta.glob(['./**/*.layout.ts', '!**/*scene*.layout.ts'], { eager: true, import: 'default' })`,
  },
  config: () => ({
    build: {
      rolldownOptions: {
        output: {
          chunkFileNames: ({ facadeModuleId }) =>
            `assets/${facadeModuleId?.match(/(\w+)\/feature\.ts\?layouts$/)?.[1] ?? '[name]'}-[hash].js`,
        },
      },
    },
  }),
}
