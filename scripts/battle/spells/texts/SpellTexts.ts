import { SpellConditions } from '#battle/spells/SpellConditions'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RecordData } from '#battle/state/RecordData'
import { BattleOperateType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'
import { effectPart, ownPart } from './promptParts'

/** So much fits into the line below a prompt. */
const maxBriefLength = 47
/** Nobody who uses it needs to be told. */
const onlyFor = /^[^，。；]+专属[。；：\n]/
const whenUsable = /^((装备后|限定技|出牌阶段|出牌阶段限一次|连击阶段限一次)，)+/

/** Nobody reads more. */
const maxNames = 3

function namesOf(targets: readonly logicmsg.TargetData[]): string {
  const isEverybody =
    targets.length > maxNames && targets.length >= BattleMgr.roles.filter(role => !role.isDead).length - 1
  return isEverybody ? words_ch.everybody_else : BattleMgr.getRolesName2(targets)
}

/** What the player reads about a spell: while he selects for it, when it is offered, and once it was used. */
export abstract class SpellTexts extends SpellConditions {
  /** The spell is offered. */
  protected _lastTriggerData: logicmsg.CNotifyTriggerSpell.Data | null = null

  get exclusiveHeroId(): number {
    return this._spellPromptData?.ExclusiveHeroId ?? 0
  }

  get promptOperating(): string {
    const prompt = this._spellPromptData
    if (!prompt) return ''
    if (this.selectComplete) return this.promptFinish
    const next = !BattleMgr.selectedRoleIds.length
      ? prompt.selectRole
      : !BattleMgr.selectedCardIds.length
        ? prompt.selectCard
        : ''
    return next || (prompt.Selecting ?? '')
  }

  /** What it does, in one line: as many whole sentences as fit, or whole clauses of the first one. */
  get brief(): string {
    const text = (this._spellPromptData?.Desc ?? '').replace(/<[^>]+>/g, '').replace(onlyFor, '')
    const does = text
      .replace(whenUsable, '')
      .replace(/\n/g, '')
      .replace(/[。；]$/, '')
    if (does.length <= maxBriefLength) return does
    const start = does.slice(0, maxBriefLength + 1)
    const sentence = Math.max(start.lastIndexOf('。'), start.lastIndexOf('；'))
    if (sentence > 0) return start.slice(0, sentence)
    // Of a list that breaks off nobody knows what is missing.
    const list = start.indexOf('：')
    if (list > 0) return start.slice(0, list)
    const clause = start.lastIndexOf('，')
    return `${start.slice(0, clause > 0 ? clause : maxBriefLength)}…`
  }

  get promptFinish(): string {
    const prompt = this._spellPromptData
    if (!prompt) return ''
    const isAfterDuel = BattleMgr.operateType === BattleOperateType.afterDuel
    const text = isAfterDuel ? prompt.FinishAfterDuel : ownPart(prompt.Finish, prompt)
    return StringUtils.Format(text, BattleMgr.selectedRolesname)
  }

  get promptTrigger(): string {
    return StringUtils.Format(
      this._spellPromptData?.Trigger,
      BattleMgr.getRolesName(this._lastTriggerData?.targetIds ?? []),
    )
  }

  get promptAsking(): string {
    return this._spellPromptData?.askOperate ?? ''
  }

  get noTargetsPrompt(): string {
    const own = this._spellPromptData?.NoTargets
    if (own) return StringUtils.Format(own, this.spellName)
    return StringUtils.Format(words_ch.notargets_prompt, this.cardId ? words_ch.card : words_ch.spell)
  }

  get PromptJudgeEffect(): string {
    return this._spellPromptData?.JudgeEffect ?? ''
  }

  /** The record's line about a used card; empty where the battle has one of its own. */
  getPromptCardUsed({ src_role_id, cards, targets, from_spell_id }: logicmsg.CNotifyUseCard): string {
    const prompt = this._spellPromptData
    const used = prompt && ownPart(prompt.Used, prompt)
    if (!used) return ''
    const user = BattleMgr.getRoleById(src_role_id)
    const card = cards[0]
    if (!user || !card) return ''
    const cardText = CardDataMgr.getCardRichText(
      { ...card, tmplId: card.template_id },
      from_spell_id ? this.spellName : undefined,
    )
    if (!targets.length) return StringUtils.Format(words_ch.recordUseCard, user.heroNameDesc, cardText)
    return StringUtils.Format(used, user.heroNameDesc, namesOf(targets), cardText)
  }

  getPromptSpellUsed({ src_role_id, targets, effect_index }: logicmsg.CNotifyUseSpell): string {
    const prompt = this._spellPromptData
    if (!prompt || prompt.disableRecord) return ''
    const user = BattleMgr.getRoleById(src_role_id)
    if (!user) return prompt.Used ?? ''
    const names = namesOf(targets)
    if (prompt.Used) {
      const text = prompt.UsedSplit ? effectPart(prompt.Used, effect_index) : ownPart(prompt.Used, prompt)
      return StringUtils.Format(text, user.heroNameDesc, names)
    }
    if (!targets[0] || targets[0].target_id === src_role_id) {
      return StringUtils.Format(words_ch.recordUseSpell, user.heroNameDesc, this.spellName)
    }
    return StringUtils.Format(words_ch.recordUseSpellTarget, user.heroNameDesc, names, this.spellName)
  }

  /** The record's line about cards that the spell moved; null where the battle has one. */
  getRecordMoveCard(_move: logicmsg.CNotifyMoveCard): RecordData | null {
    return null
  }

  /** What the spell did, on the used card. */
  getCardSpellUseLabel(_effectIndex = 0): string {
    return ''
  }

  getSpellMoveCardLabel(): string | undefined {
    return this._spellPromptData?.movecardLabel
  }
}
