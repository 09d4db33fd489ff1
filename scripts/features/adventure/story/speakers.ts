/*
 * Finds name, gender, picture and direction of whoever says a line of a story. The kind of avatar
 * decides between the tables of spirits and of heroes; an id in the line itself goes first, and 0
 * there leaves the speaker to the party or the story. An id without a table row gives nobody.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { AvatarType, DirectionType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import type { WsqzDialogRow, WsqzStoryRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { getSkinResId } from '#ui/describe/paths'

export interface Speaker {
  name: string
  gender: number
  /** Empty when nobody is known to speak. */
  picture: string
  facesLeft: boolean
}

const nobody: Speaker = { name: '', gender: 0, picture: '', facesLeft: false }

/** Who says a line; the table leaves some of them to the party that walks there. */
export function speakerOf(line: WsqzDialogRow, story: WsqzStoryRow): Speaker {
  return line.AvatarType === AvatarType.spirit ? spirit(line, story) : hero(line, story)
}

function spirit({ DialogAvatarId }: WsqzDialogRow, { MapId = 0 }: WsqzStoryRow): Speaker {
  const { wsqzData, spiritData } = UserDataMgr
  const bound = wsqzData.getMapInfo(MapId)?.active_info?.hero_spirit?.spirit_id ?? 0
  // The map knows the party's spirit by his own id, while the table wants his kind.
  const id = DialogAvatarId || spiritData.getSpiritTmplIdById(bound)
  const row = HeroSpiritDataMgr.getHeroSpiritData(id)
  return row ? { ...nobody, name: row.Name, gender: row.Gender ?? 0, picture: `herospirit_big/${id}` } : nobody
}

function hero({ DialogAvatarId, AvatarType: type }: WsqzDialogRow, story: WsqzStoryRow): Speaker {
  const { wsqzData, heroData } = UserDataMgr
  const ownHero = () => BattleMgr.selfRole?.hero_id || wsqzData.firstFighter(story.MapId ?? 0)
  // Without an id in the line, a hero is the one in battle or else the first fighter on the map;
  // other kinds take the story's monster.
  const id = DialogAvatarId || (type === AvatarType.hero ? ownHero() : story.TargetMonsterId) || 0
  const row = HeroDataMgr.getHeroCard(id)
  if (!row) return nobody
  const skin = heroData.getHeroSkinId(id)
  const facesLeft = HeroDataMgr.getHeroSkinData(skin)?.defaultFaceDirect === DirectionType.left
  return { name: row.Name, gender: row.Gender ?? 0, picture: `hero_big/${getSkinResId(skin)}`, facesLeft }
}
