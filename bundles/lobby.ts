// Tiles, bars and tips, which every scene behind the login is made of, the lines of its chat, and hints for newcomers.
export default import.meta.glob(
  [
    '../scripts/ui/{controls,tiles,tips}/*.layout.ts',
    '../scripts/features/*/**/*Tips.layout.ts',
    '../scripts/features/{room/menu/tableMenu,social/pc/mouse}View.layout.ts',
    '../scripts/features/social/{card,marquee}/*.layout.ts',
    '../scripts/features/social/{chat/chatLobbyItem,pc/privateChatItemPC}.layout.ts',
    '../scripts/features/guide/guide{,Operate}DialogView.layout.ts',
  ],
  { eager: true, import: 'default' },
)
