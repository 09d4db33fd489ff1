/**
 * Gathers the workshop's layouts at once, without those that have "scene" in their file name.
 */
export default import.meta.glob(['../scripts/features/workshop/**/*.layout.ts', '!**/*scene*.layout.ts'], {
  eager: true,
  import: 'default',
})
