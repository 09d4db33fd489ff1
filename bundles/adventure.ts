// The lands and the spirits, which only the adventure needs.
export default import.meta.glob(['../scripts/features/{adventure,spirit}/**/*.layout.ts', '!**/*scene*.layout.ts'], {
  eager: true,
  import: 'default',
})
