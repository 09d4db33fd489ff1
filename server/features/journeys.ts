import { cmsg, gamedef } from '#schema/messages'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import { give } from '../give'
import type { Player } from '../Player'
import { rows } from '../tables'
import { openQuests } from './quests'

declare module '../Account' {
  interface PlayerState {
    heroJourney: gamedef.HeroJourneyData
  }
}

const { ItemChangeReason } = gamedef

function tellJourney(player: Player): void {
  player.tell(cmsg.CNotifyUpdateHeroJourney, { data: player.state.heroJourney })
}

/** Seven days of tasks with the cards of a god at their end. */
export default {
  state: () => ({ heroJourney: new gamedef.HeroJourneyData() }),
  greet: tellJourney,
  requests: {
    CReqHeroJourneySetHero(player, { hero_id, is_change }) {
      const { heroJourney } = player.state
      if (!rows('heroes', 'HeroJourneyHeroConf').some(each => each.HeroId === hero_id)) return errors.badRequest
      if (heroJourney.is_reward) return errors.rewardTaken
      if (heroJourney.hero_id) {
        // Whoever has chosen may think better of it once.
        if (!is_change || heroJourney.change_times) return errors.badRequest
        heroJourney.change_times++
      }
      heroJourney.hero_id = hero_id
      tellJourney(player)
      openQuests(player)
    },
    CReqHeroJourneyGetReward(player) {
      const { heroJourney, quests, rewardedQuests } = player.state
      const isDone = (id: number) =>
        id in rewardedQuests || quests[id]?.status === gamedef.QuestStatus.QUEST_STATUS_COMPLETE
      const days = rows('heroes', 'HeroJourneyGlobalConf')[0]?.QuestIds ?? []
      if (!heroJourney.hero_id || !days.every(isDone)) return errors.notReached
      if (heroJourney.is_reward) return errors.rewardTaken
      heroJourney.is_reward = true
      tellJourney(player)
      const reward = rows('heroes', 'HeroJourneyHeroConf').find(each => each.HeroId === heroJourney.hero_id)?.Rewards
      give(player, reward ?? [], ItemChangeReason.ICR_HERO_JOURNEY_REWARD)
    },
  },
} satisfies Feature
