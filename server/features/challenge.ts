/*
 * Lets a player fight lessons with a given hero against given enemies, and remembers which he has
 * passed. A request is checked first, then start turns the row of the stage into fighters, seats
 * and a table and hands them to playContest. When the battle is over, played records a first win,
 * tells the client and gives the reward. The record in state.challenges also decides which lessons
 * are open and whether a further battle is mere practice.
 */
import type { BeginnerChallengeStageConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Fighter } from '#server/battle/rules/heroes'
import type { Contestant, Played } from '#server/contests/Contest'
import { modeOf } from '#server/contests/modes'
import { usualDeck } from '#server/contests/picks'
import { playContest, toLobby } from '#server/contests/playContest'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { give } from '#server/inventory/give'
import { lacking } from '#server/inventory/lacking'
import type { Player } from '#server/Player'
import { type Person, personOf, tableInfo } from '#server/people/people'
import { computers } from '#server/people/robots'
import type { Random } from '#server/Random'
import { row, rows } from '#server/tables'
import { battleRefusal } from './match/searches'

declare module '#server/accounts/Account' {
  // Adds a field to the state of every player, keyed by stage id; the state function of the
  // feature below supplies its empty start.
  interface PlayerState {
    challenges: Record<number, gamedef.BeginnerChallengeStage>
  }
}

const { GRT2v2, GRTBeginnerChallenge } = gameconf.GameRuleType
export const challengeMode = 13

const heroOf = (id: number) => row('heroes', 'HeroCardConf', 'Id', id)
/**
 * A lesson without an entry has not been passed.
 */
const isPassed = ({ state }: Player, stage_id: number) => state.challenges[stage_id]?.is_passed ?? false

/** Whether the player knew this lesson before he fought it once more. */
export const isPractice = (player: Player, { mode, stage_id }: Played) =>
  mode.RuleType === GRTBeginnerChallenge && isPassed(player, stage_id)

/** A computer that goes by the name of its hero. */
const named = (i: number, hero: number): Person => ({ ...computers()[i]!, nickname: heroOf(hero)?.Name ?? '' })

/** Who fights in a lesson, by seat: the player first, then the friend beside him where two fight two. */
export function fightersOf(stage: BeginnerChallengeStageConfRow, random: Random): Fighter[] {
  // Cards of the starting hand are taken out of the deck, so they do not turn up a second time:
  // with hand [55, 71], a deck of 55, 60, 71 and 80 keeps 60 and 80.
  const { SelfHeroId, SelfHandCardIds: hand = [], EnemyHeroIds, SecRuleType } = stage
  const enemy = { hp: stage.EnemyHp, attack: stage.EnemyAtk, hand: stage.EnemyHandCardIds }
  // The friend's hero is drawn from the recommended decks. He then has seat 2 and the enemies
  // follow from 3; without him they begin at 2.
  const friends = SecRuleType === GRT2v2 ? [random.anyOf(rows('cards', 'DeckRecommend')).HeroId] : []
  return [
    { hero: SelfHeroId, cards: usualDeck(SelfHeroId).filter(id => !hand.includes(id)), hand },
    ...friends.map(hero => ({ hero, cards: usualDeck(hero) })),
    ...EnemyHeroIds.map(hero => ({ hero, cards: usualDeck(hero), ...enemy })),
  ]
}

function start(player: Player, stage: BeginnerChallengeStageConfRow): void {
  const mode = modeOf(challengeMode)!
  const fighters = fightersOf(stage, player.server.random)
  const contestants = fighters.map(({ hero }, i): Contestant => {
    // Index 0 is the player himself, so computers are taken from index 1 on, and no two seats
    // share one.
    const user = i ? named(i, hero) : personOf(player)
    // Only the first contestant gets a player; for the others, spreading false adds no field at
    // all.
    return { seat: i + 1, user, heroes: [], decks: [], total_win_count: 0, ...(!i && { player }) }
  })
  // What a lesson is about is tried before the enemy strikes.
  const seats = Object.fromEntries(fighters.map((fighter, i) => [i + 1, { fighter, begins: i === 0 }]))
  const table = {
    game_mode: mode.ModeId,
    stage_id: stage.StageId,
    join_type: gamedef.JoinTableType.JOIN_TABLE_TYPE_MATCH,
    user_info: contestants.map(({ seat, user }) => ({ seat, user_info: tableInfo(user) })),
  }
  // The client has to know the table before playContest sends its first notices about it.
  player.show(cmsg.CNotifyTableInfo, table)
  playContest(player.server, { mode, contestants, table }, toLobby(mode.ModeId, false), { seats })
}

function tell(player: Player): void {
  // Every lesson is listed, passed or not, so the client can replace its whole list.
  const stages = rows('mode', 'BeginnerChallengeStageConf').map(({ StageId }) => ({
    stage_id: StageId,
    is_passed: isPassed(player, StageId),
  }))
  player.tell(cmsg.CNotifyBeginnerChallengeStageData, { stages })
}

/** Lessons for beginners: given heroes against given enemies. */
export default {
  state: () => ({ challenges: {} }),
  greet: tell,
  requests: {
    CReqBeginnerChallengeStart(player, { stage_id }) {
      const stage = row('mode', 'BeginnerChallengeStageConf', 'StageId', stage_id)
      if (!stage) return errors.badRequest
      const refusal = battleRefusal(player)
      if (refusal) return refusal
      // Stages without a PreStage are open from the beginning.
      if (stage.PreStage && !isPassed(player, stage.PreStage)) return errors.notReached
      start(player, stage)
    },
  },
  played(player, { mode, stage_id, isWon }) {
    // Leaves early for other modes, lost battles and lessons already passed, so the reward comes
    // once.
    if (mode.RuleType !== GRTBeginnerChallenge || !isWon || isPassed(player, stage_id)) return
    // Must be set before tell, which reads it for the list. From now on isPractice holds for this
    // lesson too.
    player.state.challenges[stage_id] = new gamedef.BeginnerChallengeStage({ stage_id, is_passed: true })
    tell(player)
    const reward = row('mode', 'BeginnerChallengeStageConf', 'StageId', stage_id)?.Reward ?? []
    give(player, lacking(player, reward), gamedef.ItemChangeReason.ICR_BEGINNER_CHALLENGE_REWARD)
  },
} satisfies Feature
