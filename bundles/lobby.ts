// Tiles, bars and tips, which every scene behind the login is made of, the lines of its chat, and hints for newcomers.
export default import.meta.glob(
  [
    '../assets/prefabs/{common,tips}/**/*.ts',
    '../assets/prefabs/game/{bossItem,cardAttribute}.ts',
    '../assets/prefabs/win/social/{mobie/chatLobbyItem,pc/privateChatItemPC}.ts',
    '../assets/prefabs/win/guide/guide{,Operate}DialogView.ts',
    '!**/_*.ts',
    '!**/*.test.ts',
  ],
  { eager: true, import: 'default' },
)
