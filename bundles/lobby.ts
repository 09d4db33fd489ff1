// Tiles, bars and tips, which every scene behind the login is made of, what is said in its chat, and hints for newcomers.
export default import.meta.glob(
  [
    '../scripts/ui/{chat,controls,guide,marquee,tiles,tips}/**/*.layout.ts',
    '../scripts/features/*/**/*Tips.layout.ts',
    '../scripts/features/{room/menu/tableMenu,social/pc/mouse}View.layout.ts',
    '../scripts/features/social/card/*.layout.ts',
    '../scripts/features/social/{chat/chatLobbyItem,pc/privateChatItemPC}.layout.ts',
  ],
  { eager: true, import: 'default' },
)
