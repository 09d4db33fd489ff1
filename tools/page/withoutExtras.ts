import type { Plugin } from 'vite'

/** PixiJS could bring its own input, accessibility and page elements later. The stage never asks for them. */
export const withoutExtras: Plugin = {
  name: 'without-extras',
  apply: 'build',
  load: { filter: { id: /pixi\.js.*((browser|webworker)All|spritesheet.init)\.mjs$/ }, handler: () => '' },
}
