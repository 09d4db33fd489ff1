import { type cmsg, logicmsg, type MessageType } from '#schema/messages'
import { tellHero, tellSkills } from '#server/battle/rules/heroes'
import type { Role } from '#server/battle/state/Role'
import type { Guest } from './Table'
import { withoutHands } from './withoutHands'

type Messages = typeof logicmsg & Pick<typeof cmsg, 'CNotifyGameOver'>
type Told = keyof Messages & (`CAsk${string}` | `CNotify${string}`)
/** Every message of a battle needs an entry: how a spectator sees it, or null if he does not. */
type Views = { readonly [Name in Told]: (message: InstanceType<Messages[Name]>) => object | null }

const { RoleTag } = logicmsg
const { ROLE_TAG_DAMAGE_HP, ROLE_TAG_DYING_STATUS, ROLE_TAG_COMBO_DATA, ROLE_TAG_LOST_HP } = RoleTag
/** Everybody sees these, also of a hidden hero. */
const openTags = new Set([ROLE_TAG_DAMAGE_HP, ROLE_TAG_DYING_STATUS, ROLE_TAG_COMBO_DATA, ROLE_TAG_LOST_HP])
const { MARK_LOST_HP } = logicmsg.CNotifyUpdateHp.Mark

const isHidden = (role: Role | undefined) => !!role && (role.isFaceDown || role.isSecret)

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
  /** Heroes that only the watched seat knows, and whether the spectator sees somebody sit there. */
  const veiled = new Map<Role, boolean>()
  const show = (type: MessageType, message: object) => guest.show(type, message)

  const lostHp = ({ maxHp, hp }: Role) => maxHp - hp
  const ofOpenHero = (one: { role_id: number }) => (isHidden(battle.role(one.role_id)) ? null : one)

  const views: Views = {
    ...commonViews,
    ...withoutHands(watched),
    CAskOperate: ask => (isAskedInSecret() ? null : ask),
    CAskSelectHero: ask => ({ ...ask, heroes: [], decks: [] }),
    CNotifyAddSpell: ofOpenHero,
    CNotifyRemoveSpell: ofOpenHero,
    CNotifyRoleFigure: one => (battle.role(one.role_id)?.isKnown ? one : null),
    CNotifyRoleHeroSpirit: ofOpenHero,
    CNotifyRoleSelectHeroList: ({ role_hero_list }) => ({
      role_hero_list: role_hero_list.map(one => ({ ...one, decks: [] })),
    }),
    CNotifySetHero: setHero,
    CNotifyTriggerSpell: one => (watched.isFaceDown ? { ...one, datas: [] } : one),
    CNotifyUpdateHp(one) {
      const role = battle.role(one.role_id)
      return role?.isFaceDown ? { ...one, cur_hp: lostHp(role), mark: MARK_LOST_HP } : one
    },
    CNotifyUpdateRoleTag: one => (openTags.has(one.tag) ? one : ofOpenHero(one)),
    CNotifyUpdateRoleTags(one) {
      const role = battle.role(one.role_id)
      if (!role?.isFaceDown) return one
      const lost = { role_id: role.id, tag: ROLE_TAG_LOST_HP, data: { uValue: lostHp(role) } }
      show(logicmsg.CNotifyUpdateRoleTag as unknown as MessageType, lost)
      return null
    },
  }

  return {
    show(type, message) {
      unveil()
      const seen = views[type.typeName as Told]?.(message as never)
      if (seen) show(type, seen)
    },
  }

  function setHero(notice: logicmsg.CNotifySetHero): object | null {
    const role = battle.role(notice.id)!
    if (!notice.hero_conf_id || !isHidden(role)) return notice
    veiled.set(role, false)
    unveil()
    return null
  }

  /** The watched seat is told nothing when others learn what it has known all the time. */
  function unveil(): void {
    for (const [role, isSeated] of veiled) {
      if (role.isSecret) continue
      if (!role.isFaceDown) {
        veiled.delete(role)
        battle.aside(show, () => tellAll(role))
      } else if (!isSeated) {
        veiled.set(role, true)
        show(logicmsg.CNotifySetHero as unknown as MessageType, { id: role.id, is_face_down: true })
      }
    }
  }

  function tellAll(role: Role): void {
    const to = [watched]
    tellHero(battle, role, to)
    if (!battle.isOpen) return
    battle.tags(role, to)
    battle.tag(role, ROLE_TAG_LOST_HP, { uValue: 0 }, to)
    tellSkills(battle, role, to)
  }
}
