/*
 * Lets players open a design for a hero, hand it in, collect votes for it and have it tried in
 * battle. A design goes from STATUS_NONE to STATUS_SUBMITTED by request, and review() brings it to
 * STATUS_AUDIT_SUCCESS on a later tick and publishes it. A player's points, votes and own designs
 * lie in his state, while published designs and the review queue belong to the world and are
 * shared. join() ties the player's part to the current activity and empties it when another one
 * begins.
 */
import { cmsg, gamedef } from '#schema/messages'
import { isVeteran } from '#server/accounts/testAccounts'
import { hasJustBegun, secondsOf } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { battleRefusal } from '#server/features/match/searches'
import type { GameServer } from '#server/GameServer'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { activityOf, rules } from './activity'
import { designsOf, listOf, publish, showDesigns } from './designs'
import { refusalOf } from './refusal'
import { publishSamples } from './samples'
import { tryOut } from './trial'

declare module '#server/accounts/Account' {
  interface PlayerState {
    workshop: gamedef.UserWorkshopBaseInfo
    /**
     * One for each hero at most: a new one is pushed only if designOf finds none.
     */
    designs: gamedef.UserWorkshopHeroDesignInfo[]
    /** Points given to designs, by their numbers. */
    votes: Record<number, number>
  }
}

const { PERMISSION_STATUS_NONE, PERMISSION_STATUS_APPLY, PERMISSION_STATUS_DESIGN } = gamedef.WorkshopPermissionStatus
const { BASE_DATA, HERO_DESIGN } = cmsg.CReqWorkshopUserData.DataType
const { STATUS_NONE, STATUS_SUBMITTED, STATUS_AUDIT_SUCCESS } = gamedef.UserWorkshopHeroDesignInfo.Status
/** So many make a player a designer. */
const winsNeeded = 20
/**
 * Multiplied by the server's pace: at 0.01 a review takes 0.3 seconds.
 */
const reviewSeconds = 30

/**
 * A design without base data counts as one for hero 0.
 */
const heroOf = ({ hero_base_data }: gamedef.UserWorkshopHeroDesignInfo) => hero_base_data?.hero_id ?? 0
const designOf = ({ state }: Player, hero_id: number) => state.designs.find(each => heroOf(each) === hero_id)

function tellInfo(player: Player): void {
  player.tell(cmsg.CNotifyWorkshopUpdateBaseInfo, { workshop_info: player.state.workshop })
}

function tellStatus(player: Player, design: gamedef.UserWorkshopHeroDesignInfo): void {
  const { status } = design
  player.tell(cmsg.CNotifyWorkshopUpdateHeroDesignStatus, { hero_id: heroOf(design), status })
}

/** Each activity begins with new points for everybody. */
function join(player: Player): void {
  const { state, server } = player
  const { Id, DesignScore = 0, Score = 0 } = activityOf(server)
  if (!designsOf(server).length) publishSamples(server)
  const last = row('workshop', 'WorkshopActivityConf', 'Id', state.workshop.activity_id)
  // A new player's activity_id matches no row, so last is undefined and he gets his first points
  // here too. A recorded activity that has only just begun is left alone even if it is not the
  // current one.
  if (last?.Id !== Id && !hasJustBegun(secondsOf(last?.StartTime), server.now)) {
    // permission_status is not among these, so a designer remains one in the next activity.
    Object.assign(state.workshop, { activity_id: Id, design_score: DesignScore, score: Score })
    state.votes = {}
    state.designs = []
  }
  if (isVeteran(player.account)) state.workshop.permission_status = PERMISSION_STATUS_DESIGN
}

function review(server: GameServer): void {
  const { Id } = activityOf(server)
  // filter makes a list of its own, so removing entries from the queue in the loop skips none.
  const due = server.store.world.workshop.waiting.filter(({ until }) => until <= server.now)
  for (const entry of due) {
    const waiting = server.store.touch('workshop', 'waiting')
    // Removed before the checks below, so an entry that cannot be published does not come up again
    // at each tick. indexOf compares by identity: touch() has to hand out the same entries that
    // were filtered.
    waiting.splice(waiting.indexOf(entry), 1)
    const player = server.player(entry.user_id)
    const design = player && designOf(player, entry.hero_id)
    // Whoever is away still has his designs of an activity that is over.
    if (design?.status !== STATUS_SUBMITTED || player?.state.workshop.activity_id !== Id) continue
    // Once this is set, a second entry for the same design would fail the check above and not
    // publish it twice.
    design.status = STATUS_AUDIT_SUCCESS
    publish(server, player.id, design)
    tellStatus(player, design)
    sendMail(player, { subject: '设计审核通过', content: '您设计的神灵已进入投票大厅，现在可以试玩了。' })
  }
}

/**
 * All refusals come before the first change, so a refused vote costs nothing. Success answers
 * undefined.
 */
function vote(player: Player, { design_id, score, activity_id }: cmsg.CReqWorkshopHeroVote): number | undefined {
  const { state, server } = player
  if (activity_id !== activityOf(server).Id) return errors.activityOver
  const design = designsOf(server).find(({ info }) => info.design_id === design_id)
  if (!design || !score) return errors.badRequest
  // The whole balance may be given: 100 of 100 passes, 31 of 30 does not.
  if (score > state.workshop.score) return errors.notEnoughScore
  state.workshop.score -= score
  server.store.touch('workshop', 'designs', design_id).info.score += score
  // The voter's own sum for this design: votes of 70 and then 30 make it 100. The client is told
  // this sum, not the last step.
  const vote_score = (state.votes[design_id] = (state.votes[design_id] ?? 0) + score)
  player.tell(cmsg.CNotifyWorkshopUpdateVoteHeroInfo, { vote_hero_infos: [{ design_id, vote_score }] })
  tellInfo(player)
  return undefined
}

/** Players design gods, vote on them, and try them out. */
export default {
  state: () => ({ workshop: new gamedef.UserWorkshopBaseInfo(), designs: [], votes: {} }),
  world: () => ({ workshop: { designs: {}, waiting: [] } }),
  prepare: join,
  // Players who stay online across the change of activity learn of their new points by this.
  dailyReset(player) {
    join(player)
    tellInfo(player)
  },
  greet(player) {
    // The battle may be a trial.
    if (player.isBusy) showDesigns(player)
  },
  tick: review,
  played(player) {
    const { workshop, results } = player.state
    // Wins of all rules count together: 12 under one and 8 under another are enough.
    const wins = Object.values(results.rule_record).reduce((sum, each) => sum + each.win_count, 0)
    // Whoever is a designer already stops here, or each later match would bring the mail again.
    if (workshop.permission_status === PERMISSION_STATUS_DESIGN || wins < winsNeeded) return
    workshop.permission_status = PERMISSION_STATUS_DESIGN
    tellInfo(player)
    sendMail(player, { subject: '设计资格', content: '您已获得设计资格，欢迎前往创神殿创造自己的神灵。' })
  },
  limits: {
    CReqWorkshopSaveHeroDesignData: { atOnce: 5, seconds: 2 },
    CReqWorkshopHeroList: { atOnce: 20, seconds: 1 },
  },
  requests: {
    CReqWorkshopUserData({ state }, { data_type }) {
      if (data_type === BASE_DATA) return { data_type, base_info: state.workshop }
      if (data_type === HERO_DESIGN) return { data_type, hero_design_infos: state.designs }
      // Object keys are strings, so the design numbers are turned back into numbers.
      const vote_hero_infos = Object.entries(state.votes).map(([id, vote_score]) => ({
        design_id: Number(id),
        vote_score,
      }))
      return { data_type, vote_hero_infos }
    },
    CReqWorkshopApplyDesignPermission(player) {
      const { workshop } = player.state
      if (workshop.permission_status !== PERMISSION_STATUS_NONE) return errors.alreadyAsked
      // Asking does not open the workshop: that takes the wins counted in played(), or an account
      // that join() favours.
      workshop.permission_status = PERMISSION_STATUS_APPLY
      tellInfo(player)
    },
    CReqWorkshopDesignHero(player, { hero_id }) {
      const { workshop, designs } = player.state
      const { DesignHeroNeedScore } = rules()
      if (workshop.permission_status !== PERMISSION_STATUS_DESIGN) return errors.noDesigner
      if (!activityOf(player.server).DesignHeroList.includes(hero_id)) return errors.badRequest
      const before = designOf(player, hero_id)
      if (before?.status === STATUS_SUBMITTED || before?.status === STATUS_AUDIT_SUCCESS) return errors.designSubmitted
      // An open design has been paid for, so coming back to it is free.
      if (before?.status === STATUS_NONE) return { hero_id }
      if (workshop.design_score < DesignHeroNeedScore) return errors.notEnoughScore
      workshop.design_score -= DesignHeroNeedScore
      // A design in any other status is paid for again and reopened in place, which keeps it the
      // only one for its hero.
      if (before) before.status = STATUS_NONE
      else designs.push(new gamedef.UserWorkshopHeroDesignInfo({ hero_base_data: { hero_id } }))
      tellInfo(player)
      return { hero_id }
    },
    CReqWorkshopSaveHeroDesignData(player, { design_info, is_submit }) {
      const design = design_info && designOf(player, heroOf(design_info))
      if (!design) return errors.badRequest
      // What is under review or published can no longer be changed by its author.
      if (design.status !== STATUS_NONE) return errors.designSubmitted
      // A draft may break the rules and is still saved. They are checked when it is handed in.
      const refusal = is_submit ? refusalOf(design_info) : undefined
      if (refusal) return refusal
      // Just these two fields are taken from the request, so a client cannot set the status of its
      // design.
      Object.assign(design, { hero_base_data: design_info.hero_base_data, spells: design_info.spells })
      if (!is_submit) return undefined
      design.status = STATUS_SUBMITTED
      const { server, id } = player
      // The entry names player and hero instead of holding the design: review() looks it up again
      // and sees its status at that time.
      server.store.touch('workshop', 'waiting').push({
        user_id: id,
        hero_id: heroOf(design),
        until: server.now + reviewSeconds * server.pace,
      })
      tellStatus(player, design)
      return undefined
    },
    CReqWorkshopHeroList: ({ server }) => ({ hero_infos: listOf(server) }),
    CReqWorkshopHeroVote: vote,
    CReqWorkshopHeroTrial(player, { design_id, mode_id, activity_id }) {
      const { server } = player
      if (activity_id !== activityOf(server).Id) return errors.activityOver
      // Comes before the design is looked up, so a player in a battle hears of that first.
      const refusal = battleRefusal(player)
      if (refusal) return refusal
      const design = designsOf(server).find(({ info }) => info.design_id === design_id)
      if (!design || !rules().HeroTrialMode.includes(mode_id)) return errors.badRequest
      // tryOut answers false when there is no such mode, even if the rules list it.
      return tryOut(player, design, mode_id) ? undefined : errors.badRequest
    },
  },
} satisfies Feature
