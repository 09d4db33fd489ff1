/*
 * Filters the messages of a battle for a spectator of one seat. A table holds a function for each
 * message type, which gives the message as it is, a changed copy or null, and whatever is not null
 * goes on to the guest. Entries that need no battle state are shared by all spectators; the others
 * are built around the watched role.
 */
import type { cmsg, logicmsg } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'
import type { Guest } from './Audience'
import { VeiledHeroes } from './VeiledHeroes'
import { withoutHands } from './withoutHands'
import { withoutHiddenHeroes } from './withoutHiddenHeroes'

type Messages = typeof logicmsg & Pick<typeof cmsg, 'CNotifyGameOver'>
/**
 * Narrowed to questions and notices, so other types of the schema need no entry.
 */
type Told = keyof Messages & (`CAsk${string}` | `CNotify${string}`)
/** Every message of a battle needs an entry: how a spectator sees it, or null if he does not. */
type Views = { readonly [Name in Told]: (message: InstanceType<Messages[Name]>) => object | null }

const open = (message: object) => message
const secret = () => null

/** The same for every spectator. */
const commonViews = {
  CAskBanHero: open,
  CAskCancelCardEffect: open,
  CAskChooseUseCard: open,
  CNotifyAliveState: open,
  CNotifyBanHeroList: open,
  CNotifyBanHeroResult: open,
  CNotifyBanHeroResultList: open,
  CNotifyBestOfN1v1BattleResult: open,
  CNotifyBestOfN1v1BattleState: open,
  CNotifyCancelDyingHelp: open,
  CNotifyCardEffectResolveStep: open,
  CNotifyDead: open,
  CNotifyDuelResult: open,
  CNotifyFirstTurn: open,
  CNotifyGameData: open,
  CNotifyGameOver: open,
  CNotifyGameRound: open,
  CNotifyJudgeCard: open,
  CNotifyJudgeResult: open,
  CNotifyOperateResult: open,
  CNotifyPauseOrContinueGame: open,
  CNotifyPhase: open,
  CNotifyPhaseWait: open,
  CNotifyPlayerState: open,
  CNotifyRemoveTimeBar: open,
  CNotifyRoleBuffEffect: open,
  CNotifyRoles: open,
  CNotifySelectHeroRecommend: open,
  CNotifyShowCard: open,
  CNotifySubPhase: open,
  CNotifySurrender: open,
  CNotifyTurn: open,
  CNotifyUpdatePKResultData: open,
  CNotifyUpdateSpellData: open,
  CNotifyUseCard: open,
  CNotifyUseSpell: open,

  CNotifyPreSelectHero: secret,
  CNotifyPreviewSpell: secret,
  CNotifyRemovePreviewSpell: secret,
  CNotifyUpdateNeedCard: secret,
  // No battle tells these yet.
  CNotifyCancel: secret,
  CNotifyCreateCardZone: secret,
  CNotifyCreateRole: secret,
  CNotifyFigureCount: secret,
  CNotifyRemoveCardZone: secret,
  CNotifyRemoveRole: secret,
  CNotifyRoleSeatChange: secret,
  CNotifySetSpell: secret,
} satisfies Partial<Views>

/** A spectator who sees no hand, and learns no more of heroes and identities than the foes of the watched seat. */
export function spectatorView(guest: Guest, watched: Role, isAskedInSecret: () => boolean): Guest {
  const { battle } = watched
  const veiled = new VeiledHeroes(watched, guest)
  // Of two entries with the same name the later one wins, so those written out here must stay
  // below the spreads. The annotation turns a message type without an entry into a compile error.
  const views: Views = {
    ...commonViews,
    ...withoutHands(watched),
    ...withoutHiddenHeroes(battle, guest),
    // Looked up for each question, since a spectator may see one and miss the next.
    CAskOperate: ask => (isAskedInSecret() ? null : ask),
    CAskSelectHero: ask => ({ ...ask, heroes: [], decks: [] }),
    // A role that is not found counts as unknown, so its figure is held back too.
    CNotifyRoleFigure: one => (battle.role(one.role_id)?.isKnown ? one : null),
    CNotifyRoleSelectHeroList: ({ role_hero_list }) => ({
      role_hero_list: role_hero_list.map(one => ({ ...one, decks: [] })),
    }),
    CNotifySetHero: notice => veiled.withhold(notice),
    CNotifyTriggerSpell: one => (watched.isFaceDown ? { ...one, datas: [] } : one),
  }
  return {
    show(type, message) {
      // Comes before the lookup, and so runs also for messages that are then withheld.
      veiled.unveil()
      // The cast checks nothing at run time: a name without an entry gives undefined, which is
      // dropped like null.
      const seen = views[type.typeName as Told]?.(message as never)
      if (seen) guest.show(type, seen)
    },
  }
}
