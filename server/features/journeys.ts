/*
 * Lets a player choose a hero for a journey of quests and collect that hero's rewards once the
 * quests are done. The choice, the number of changes and whether the reward was taken live in
 * heroJourney, which is sent on greeting and after each change. Choosing opens the quests and
 * lends the hero, and once the reward is taken no other choice is accepted.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { give } from '#server/inventory/give'
import { lacking } from '#server/inventory/lacking'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { lendingItem } from './collection/grants'
import { openQuests } from './quests'

declare module '#server/accounts/Account' {
  interface PlayerState {
    heroJourney: gamedef.HeroJourneyData
  }
}

const { ItemChangeReason } = gamedef

const offerOf = (hero: number) => rows('heroes', 'HeroJourneyHeroConf').find(each => each.HeroId === hero)

function tellJourney(player: Player): void {
  player.tell(cmsg.CNotifyUpdateHeroJourney, { data: player.state.heroJourney })
}

/** Whoever is chosen goes along from now on, not only at the end. */
function lend(player: Player, hero: number): void {
  // A hero owned without an expiry needs no loan. One that is missing or held for a time is given
  // the lending item.
  const owned = player.state.heroes[hero]
  const item = lendingItem(gameconf.ItemType.ITCardHero, hero)
  if (!item || (owned && !owned.expire_time)) return
  give(player, [{ Id: item, Count: 1 }], ItemChangeReason.ICR_HERO_JOURNEY_REWARD)
}

/** Seven days of tasks with the cards of a god at their end. */
export default {
  state: () => ({ heroJourney: new gamedef.HeroJourneyData() }),
  // After this a hero_id of 0 means that nobody is chosen, and the next choice counts as a first
  // one. With the reward already taken the old choice stays.
  prepare({ state: { heroJourney } }) {
    // Who is not offered any more brings nothing at the end.
    if (!heroJourney.is_reward && !offerOf(heroJourney.hero_id)) heroJourney.hero_id = 0
  },
  greet: tellJourney,
  requests: {
    CReqHeroJourneySetHero(player, { hero_id, is_change }) {
      const { heroJourney } = player.state
      if (!offerOf(hero_id)) return errors.badRequest
      if (heroJourney.is_reward) return errors.rewardTaken
      // The first choice finds 0 here and costs nothing. A second needs is_change and raises
      // change_times from 0 to 1, and a third is refused because of that 1.
      if (heroJourney.hero_id) {
        // Whoever has chosen may think better of it once.
        if (!is_change || heroJourney.change_times) return errors.badRequest
        heroJourney.change_times++
      }
      heroJourney.hero_id = hero_id
      tellJourney(player)
      openQuests(player)
      lend(player, hero_id)
    },
    CReqHeroJourneyGetReward(player) {
      const { heroJourney, quests, rewardedQuests } = player.state
      // A quest counts whether its own reward was already collected or still waits.
      const isDone = (id: number) =>
        id in rewardedQuests || quests[id]?.status === gamedef.QuestStatus.QUEST_STATUS_COMPLETE
      const days = rows('heroes', 'HeroJourneyGlobalConf')[0]?.QuestIds ?? []
      if (!heroJourney.hero_id || !days.every(isDone)) return errors.notReached
      if (heroJourney.is_reward) return errors.rewardTaken
      // Marked before anything is given, so a repeated request ends at the check above.
      heroJourney.is_reward = true
      tellJourney(player)
      // What the player still lacks has to be worked out before give changes what he owns.
      const rewards = lacking(player, offerOf(heroJourney.hero_id)?.Rewards ?? [])
      give(player, rewards, ItemChangeReason.ICR_HERO_JOURNEY_REWARD)
    },
  },
} satisfies Feature
