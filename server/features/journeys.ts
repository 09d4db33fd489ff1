import { cmsg, gamedef } from '#schema/messages'
import { give } from '../bag'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { rows } from '../tables'

declare module '../Account' {
  interface PlayerState {
    heroJourney: gamedef.HeroJourneyData
    workshop: gamedef.UserWorkshopBaseInfo
    designs: gamedef.UserWorkshopHeroDesignInfo[]
  }
}

const { ItemChangeReason, HeroSpiritQuestStatus, UserDataType } = gamedef
const { PERMISSION_STATUS_APPLY } = gamedef.WorkshopPermissionStatus
const { BASE_DATA, HERO_DESIGN } = cmsg.CReqWorkshopUserData.DataType
const STARTING_SPIRITS = 3

function tellJourney(player: Player): void {
  player.tell(cmsg.CNotifyUpdateHeroJourney, { data: player.state.heroJourney })
}

const spiritQuests = () =>
  new gamedef.HeroSpiritQuest({
    quests: rows('herospirit', 'HeroSpiritQuestConf')
      .slice(0, rows('herospirit', 'HeroSpiritGlobalConf')[0]?.QuestCount ?? 4)
      .map(({ QuestId }, i) => ({
        quest_id: QuestId,
        pos: i + 1,
        status: HeroSpiritQuestStatus.HERO_SPIRIT_QUEST_STATUS_INCOMPLETE,
      })),
  })

/** What the lobby asks of the hero journey, the spirits and the workshop. */
export default {
  state: () => ({
    heroJourney: new gamedef.HeroJourneyData(),
    workshop: new gamedef.UserWorkshopBaseInfo(),
    designs: [],
  }),
  prepare({ state }) {
    if (Object.keys(state.spirits).length) return
    for (const { Id } of rows('herospirit', 'HeroSpiritConf').slice(0, STARTING_SPIRITS)) {
      const id = ++state.lastNumber
      state.spirits[id] = new gamedef.HeroSpirit({ id, hero_spirit_id: Id, level: 1 })
    }
  },
  data({ state }) {
    const { UDTHeroSpirit, UDTHeroSpiritQuest, UDTHeroSpiritTreasury } = UserDataType
    return {
      data_types: [UDTHeroSpirit, UDTHeroSpiritQuest, UDTHeroSpiritTreasury],
      hero_spirits: Object.values(state.spirits),
      hero_spirit_quest_data: spiritQuests(),
      hero_spirit_treasury: {},
    }
  },
  greet: tellJourney,
  requests: {
    CReqHeroJourneySetHero(player, { hero_id, is_change }) {
      const { heroJourney } = player.state
      if (!rows('heroes', 'HeroJourneyHeroConf').some(each => each.HeroId === hero_id)) return errors.badRequest
      if (heroJourney.is_reward || (heroJourney.hero_id && !is_change)) return errors.rewardTaken
      if (heroJourney.hero_id) heroJourney.change_times++
      heroJourney.hero_id = hero_id
      tellJourney(player)
    },
    CReqHeroJourneyGetReward(player) {
      const { heroJourney, rewardedQuests } = player.state
      const quests = rows('heroes', 'HeroJourneyGlobalConf')[0]?.QuestIds ?? []
      if (!heroJourney.hero_id || !quests.every(id => id in rewardedQuests)) return errors.notReached
      if (heroJourney.is_reward) return errors.rewardTaken
      heroJourney.is_reward = true
      tellJourney(player)
      const reward = rows('heroes', 'HeroJourneyHeroConf').find(each => each.HeroId === heroJourney.hero_id)?.Rewards
      give(player, reward ?? [], ItemChangeReason.ICR_HERO_JOURNEY_REWARD)
    },
    CReqWorkshopUserData({ state }, { data_type }) {
      if (data_type === BASE_DATA) return { data_type, base_info: state.workshop }
      return data_type === HERO_DESIGN ? { data_type, hero_design_infos: state.designs } : { data_type }
    },
    CReqWorkshopApplyDesignPermission(player) {
      const { workshop } = player.state
      if (workshop.permission_status) return errors.alreadyAsked
      workshop.permission_status = PERMISSION_STATUS_APPLY
      player.tell(cmsg.CNotifyWorkshopUpdateBaseInfo, { workshop_info: workshop })
    },
    CReqWorkshopHeroList: () => ({ hero_infos: [] }),
  },
} satisfies Feature
