/*
 * Registers the spirits with the rest of the game: their tables, their part of the player's data,
 * how server data reaches that part, their notices and their warnings. The handlers look up
 * UserDataMgr.spiritData when they are called, not when the module loads.
 */
import { WarningEvent } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gamedef } from '#schema/messages'
import { hasFreeRecruit } from './data/freeRecruit'
import { UserHeroSpiritData } from './data/UserHeroSpiritData'
import { spiritNotices } from './notices'

const { UserDataType } = gamedef

/**
 * Gives UserDataMgr.spiritData its type only; the object itself comes from parts below.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    spiritData: UserHeroSpiritData
  }
}

export default {
  tables() {
    HeroSpiritDataMgr.init()
    HeroSpiritDataMgr.setDrawCardData()
  },
  parts: { spiritData: new UserHeroSpiritData() },
  sync: {
    [UserDataType.UDTHeroSpirit]: ({ hero_spirits }) => UserDataMgr.spiritData.sync(hero_spirits),
    [UserDataType.UDTHeroSpiritQuest]: ({ hero_spirit_quest_data }) => {
      // The quest data is replaced as a whole here, while a later quest notice merges its changes
      // into it.
      UserDataMgr.spiritData.questData = hero_spirit_quest_data
    },
    [UserDataType.UDTHeroSpiritTreasury]: ({ hero_spirit_treasury }) => {
      UserDataMgr.spiritData.treasuryData = hero_spirit_treasury
    },
  },
  notices: spiritNotices,
  warnings: {
    // Marks of spirits that somebody else has called on this device stay for him.
    [WarningEvent.spiritData]: () =>
      [...UserDataMgr.spiritData.newGet].some(id => UserDataMgr.spiritData.hasSpirit(id)),
    [WarningEvent.heroSpiritRecruit]: hasFreeRecruit,
  },
  ready: () => UserDataMgr.spiritData.ready(),
} satisfies Feature
