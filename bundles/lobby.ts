import type { Prefab } from './byName'

export { windows } from './windows'

// What every scene behind the login is made of, and what may come in any of them.
export const tiles = import.meta.glob<Prefab>(
  [
    // Tiles, bars and tips, what is said in the chat, and hints for newcomers.
    '../scripts/ui/{chat,controls,guide,marquee,tiles,tips}/**/*.layout.ts',
    '../scripts/features/*/**/*Tips.layout.ts',
    '../scripts/features/room/menu/tableMenuView.layout.ts',
    '../scripts/features/social/{card/*,chat/chatLobbyItem,pc/mouse*,pc/*hatItemPC}.layout.ts',
    // What was won, what is missing, and what has to be answered in time.
    '../scripts/features/collection/{bag/quickBuy,reward/getItem,reward/newGet}.layout.ts',
    '../scripts/features/{match/search/matchReady,room/join/tableInvite}Win.layout.ts',
    // What windows of other features show, too.
    '../scripts/features/arena/entry/{arenaMatchView,cupLadderItem}.layout.ts',
    '../scripts/features/collection/{attriIconItem,hero/heroAttributeView,reward/recruitHero}.layout.ts',
    '../scripts/features/match/ladder/decks/ladderSelectDeckItem.layout.ts',
    '../scripts/features/match/team/ladderInvateComp.layout.ts',
    '../scripts/features/quest/rewards/rewardItem.layout.ts',
    '../scripts/features/spirit/tiles/heroSpiritSkillsItem.layout.ts',
    '../scripts/features/tournament/entry/competitionMatchView.layout.ts',
  ],
  { eager: true, import: 'default' },
)
