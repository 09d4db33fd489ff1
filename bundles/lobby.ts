// Tiles, bars and tips, which every scene behind the login is made of, and the lines of its chat.
export default import.meta.glob(
  [
    '../assets/prefabs/{common,tips}/**/*.ts',
    '../assets/prefabs/game/{bossItem,cardAttribute}.ts',
    '../assets/prefabs/win/social/{mobie/chatLobbyItem,pc/privateChatItemPC}.ts',
    '!**/_*.ts',
    '!**/*.test.ts',
  ],
  { eager: true, import: 'default' },
)
