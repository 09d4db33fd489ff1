export default import.meta.glob(
  ['../assets/prefabs/game/**/*.ts', '../assets/prefabs/win/battle/**/*.ts', '!**/_*.ts', '!**/*.test.ts'],
  { eager: true, import: 'default' },
)
