// All windows that no other bundle brings.
export default import.meta.glob(
  [
    '../assets/{adventure,workshop}/**/*.ts',
    '../assets/prefabs/win/**/*.ts',
    '!../assets/prefabs/win/{login,battle}/**',
    '!../assets/prefabs/win/guide/guide{,Operate}DialogView.ts',
    '!**/_*.ts',
    '!**/*.test.ts',
  ],
  { eager: true, import: 'default' },
)
