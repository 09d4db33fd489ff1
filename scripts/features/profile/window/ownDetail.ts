import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gamedef } from '#schema/messages'
import type { Detail } from './ProfilePage'

const arenaMode = 4

export const isOwn = ({ info }: Detail) => info?.user_id === GameCore.myUserData.userId

/** The player's own battles come after all the rest, at the login and after a lost line. */
export const hasRecords = (detail: Detail) => !isOwn(detail) || UserDataMgr.instance.myGameRecord !== null

/** The player's own profile as it is now, in the form in which those of others come. */
export function ownDetail(): Detail {
  const { baseInfo, gameResult } = GameCore.myUserData
  const { heroData, skinData, buildCardData, titleData, ladderData, arenaData, vipData, instance } = UserDataMgr
  const arena = arenaData.getArenaDataByType(ModeDataMgr.getModeByid(arenaMode)?.ArenaType ?? 0)?.base_data
  return new gamedef.UserDetailInfoForClient({
    info: baseInfo,
    ladder_datas: ladderData.ladderDatas,
    game_result_data: gameResult,
    hero_collection: heroData.getHeroCountByrare(),
    skin_collection: skinData.getSkinCountByquality(),
    build_card_collection: buildCardData.getBuildCardCountByquality(),
    game_records: instance.myGameRecord ?? [],
    titles: titleData.titles,
    arena_info: [{ arena_type: arena?.arena_type, win_count: arena?.win_count, lose_count: arena?.lose_count }],
    vip_level: vipData.level,
    is_vip_active: vipData.isActiveVip,
  })
}
