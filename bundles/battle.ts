import type { Prefab } from './byName'

// The windows of battles, and what battles show of features; whoever chooses his deck has little time.
export default import.meta.glob<Prefab>(
  [
    '../scripts/battle/**/*.layout.ts',
    '../scripts/features/{match/versus,room/spectators}/*.layout.ts',
    '../scripts/features/collection/deck/selectBuildWin.layout.ts',
    '!**/*scene*.layout.ts',
  ],
  { eager: true, import: 'default' },
)
