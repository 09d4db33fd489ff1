// What the login opens, and what any scene may open at once.
export default import.meta.glob(
  [
    '../assets/prefabs/win/login/*.ts',
    '../assets/prefabs/win/{confirmWin,announceWin,announceItem}.ts',
    '../assets/prefabs/common/{loadingView,runtimeImg,runtimespine,touchEffect,webView}.ts',
    '../assets/prefabs/game/labelInfo.ts',
    '!**/_*.ts',
    '!**/*.test.ts',
  ],
  { eager: true, import: 'default' },
)
