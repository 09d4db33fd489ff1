// Tiles, bars and tips, which every scene behind the login is made of.
export default import.meta.glob(
  [
    '../assets/prefabs/{common,tips}/**/*.ts',
    '../assets/prefabs/game/{bossItem,cardAttribute}.ts',
    '!**/_*.ts',
    '!**/*.test.ts',
  ],
  { eager: true, import: 'default' },
)
