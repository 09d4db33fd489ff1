// What the login opens, and what any scene may open at once.
export default import.meta.glob(
  ['../scripts/core/**/*.layout.ts', '../scripts/ui/{runtime,scene,windows}/*.layout.ts'],
  {
    eager: true,
    import: 'default',
  },
)
