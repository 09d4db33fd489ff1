export default import.meta.glob(['../scripts/battle/**/*.layout.ts', '!**/*scene*.layout.ts'], {
  eager: true,
  import: 'default',
})
