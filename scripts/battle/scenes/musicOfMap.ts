/*
 * Goes from a map to its land, from there to the land's first force, and returns that force's song
 * name; a force without an entry in the table gives undefined.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { gameconf } from '#schema/messages'

const { HFTHuaXia, HFTNorthernEurope, HFTGreece, HFTEgypt } = gameconf.HeroForceType
const songs: Partial<Record<number, string>> = {
  [HFTHuaXia]: 'china',
  [HFTNorthernEurope]: 'norse',
  [HFTGreece]: 'greek',
  [HFTEgypt]: 'egypt',
}

/** Each land sounds like its gods. */
export function musicOfMap(mapId: number): string | undefined {
  const land = WSQZDataMgr.getLandData(WSQZDataMgr.getMapData(mapId)?.LandId ?? 0)
  return songs[land?.FirstForce ?? 0]
}
