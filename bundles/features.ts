// All windows that no other bundle brings.
export default import.meta.glob(
  [
    '../scripts/features/**/*.layout.ts',
    '!../scripts/features/{adventure,spirit,workshop,login}/**',
    '!**/*scene*.layout.ts',
  ],
  { eager: true, import: 'default' },
)
