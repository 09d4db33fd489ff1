/*
 * Keeps a player's progress through the tutorial and pays for the steps he gets past. Progress is
 * one number, user.guide_step, which a request can raise but not lower, and a list of finished
 * optional lessons. The guide command changes the same two values so that a lesson can be played
 * again, and then syncs a connected client. A separate flag records that a timing guide was played
 * without escaping.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { gameconf, gamedef } from '#schema/messages'
import type { Feature } from '#server/Feature'
import { give } from '#server/inventory/give'
import { tellUser } from '#server/inventory/growth'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { grantingItem } from './collection/grants'
import { isDeck } from './decks'

const { EditBuild_id, TIMING_GUIDE } = GuideConf
const { ENZE } = CardDataMgr
const { ICR_GUIDE_REWARD, ICR_OTHER } = gamedef.ItemChangeReason

/** Steps of the guides that are played in order. */
const steps = () => rows('guide', 'GuideConf').filter(({ guideId }) => guideId < TIMING_GUIDE)
export const lastGuide = () => Math.max(...steps().map(({ guideId }) => guideId))

/** The player owns the card of the lesson, and his deck for all heroes has another one in its place. */
function prepareDeckLesson(player: Player): void {
  const { state } = player
  const item = grantingItem(gameconf.ItemType.ITCardBuild, ENZE)
  if (item && !(ENZE in state.buildCards)) give(player, [{ Id: item, Count: 1 }], ICR_OTHER)
  // Read after the gift, so the lesson's card can be among them and the search below has to leave
  // it out.
  const owned = Object.keys(state.buildCards).map(Number)
  for (const { is_common, cards } of Object.values(state.decks)) {
    const place = cards.indexOf(ENZE)
    if (!is_common || place < 0) continue
    // with() gives a changed copy, so candidates are tried without touching the deck; the first
    // that still makes a deck is taken.
    const other = owned.find(id => id !== ENZE && isDeck(player, 0, cards.with(place, id)))
    // Changes the player's own deck in place. Without a candidate the card is just taken out, and
    // the deck is one card shorter.
    cards.splice(place, 1, ...(other ? [other] : []))
  }
  const { user } = state
  user.finished_option_guild_step = user.finished_option_guild_step.filter(id => id !== EditBuild_id)
}

/** How far the player has come in the tutorial. */
export default {
  limits: { CReqSaveGuideStep: { bytes: 1024 } },
  requests: {
    CReqSaveGuideStep(player, { step, finished_option_step }) {
      const { user } = player.state
      const options = finished_option_step.filter(id => rows('guide', 'GuideConf').some(each => each.guideId === id))
      // A step past the end counts as the last one: with 3 steps and 1 saved, a request for 99
      // pays for 2 and 3 and stores 3.
      const finished = Math.min(step, lastGuide())
      const rewards = steps()
        .filter(({ guideId }) => guideId > user.guide_step && guideId <= finished)
        .flatMap(({ Reward }) => Reward ?? [])
      // Raised after the rewards are chosen, because that choice compares with the old value.
      user.guide_step = Math.max(user.guide_step, finished)
      user.finished_option_guild_step = [...new Set([...user.finished_option_guild_step, ...options])]
      if (rewards.length) give(player, rewards, ICR_GUIDE_REWARD)
      return { client_step: user.guide_step }
    },
    CReqSaveGuideLog: () => {},
  },

  played(player, { mode, isEscaped }) {
    const { user } = player.state
    // The flag makes this happen once; later games return here and tell the client nothing.
    if (!mode.IsTimingGuide || isEscaped || user.is_beginner_mode_finished) return
    user.is_beginner_mode_finished = true
    tellUser(player)
  },

  commands: {
    guide: {
      usage: '<lesson>',
      help: `goes on from this lesson: 1 to 3 are battles, 4 is the end, ${EditBuild_id} explains decks (open their window)`,
      // Stores the step before the wanted one: lesson 2 stores 1, and the number after the last
      // lesson leaves none to play. A missing argument becomes NaN and is refused.
      run(player, [wanted]) {
        const id = Number(wanted)
        if (id === EditBuild_id) prepareDeckLesson(player)
        else if (Number.isInteger(id) && id > 0 && id <= lastGuide() + 1) player.state.user.guide_step = id - 1
        else return 'There is no such lesson.'
        // The client learns of it as after a login.
        if (player.session) player.server.sync(player)
      },
    },
  },
} satisfies Feature
