import { ClientSpellType } from '#common/GameEnum'
import { momentOf, type Step, shareOf, showTimes, strikes, verdictTime } from '#common/time/showTimes'
import { logicmsg, type MessageType } from '#schema/messages'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'

/** A table that has more to show hurries. */
const maxPlaybackSeconds = 6

const { CNotifyDuelResult, CNotifyGameRound, CNotifyUpdatePKResultData, CNotifyUseCard, CNotifyUseSpell } = logicmsg
const { UPDATE } = CNotifyUpdatePKResultData.UpdateType

/** What flies to the targets of a card or a spell, or strikes them by itself, takes its own time. */
function flight(type: MessageType, told: Partial<logicmsg.CNotifyUseSpell>): number {
  const { spell_id = 0, targets } = told
  if (!targets?.length) return 0
  if (type === CNotifyUseSpell && strikes[spell_id]) return strikes[spell_id]
  const spell = conf.spells.get(spell_id)
  const isPutOn = type === CNotifyUseCard && spell?.SpellType === ClientSpellType.SpellTypeEquip
  const shoots = (type === CNotifyUseSpell || type === CNotifyUseCard) && !isPutOn && spell?.BallisticAnimateType
  return shoots ? showTimes.shooting : 0
}

/** What a player has still to see of what happened since the last question. It follows how his table shows a battle. */
export class PlaybackEstimate {
  /** The times run from the last question on. */
  private at = 0
  private readonly until: Record<Step, number> = { cause: 0, blow: 0 }
  private verdicts = 0

  constructor(private readonly role: Role) {}

  get seconds(): number {
    const { cause, blow } = this.until
    return Math.min(maxPlaybackSeconds, Math.max(this.at, cause, blow) + this.verdicts)
  }

  hear(type: MessageType, told: object): void {
    if (type === CNotifyGameRound && (told as logicmsg.CNotifyGameRound).round === 1) this.at += showTimes.opening
    const moment = momentOf(type, told)
    if (!moment) return
    const share = shareOf(moment, told, this.role.id, this.role.battle.roles.length)
    const { begins, takes } = moment
    if (begins) this.at = Math.max(this.at, this.until.cause, begins === 'blow' ? 0 : this.until.blow)
    if (begins === 'next') {
      this.at += this.verdicts
      this.verdicts = 0
    }
    if (takes) {
      const [step, seconds] = takes
      this.until[step] = Math.max(this.until[step], this.at + seconds * share + flight(type, told))
    }
    if (this.hasVerdict(type, told)) this.verdicts += verdictTime(share)
  }

  /** A banner tells how an attack or the player's own duel ended. */
  private hasVerdict(type: MessageType, told: object): boolean {
    if (type === CNotifyUpdatePKResultData) return (told as logicmsg.CNotifyUpdatePKResultData).update_type === UPDATE
    const { data } = told as logicmsg.CNotifyDuelResult
    return type === CNotifyDuelResult && data.some(({ roleId }) => roleId === this.role.id)
  }

  /** Everything was seen. */
  reset(): void {
    this.at = 0
    this.until.cause = 0
    this.until.blow = 0
    this.verdicts = 0
  }
}
