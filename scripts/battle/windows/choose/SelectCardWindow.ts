import { CardArea } from '#battle/hand/cards/CardArea'
import type { TimeBar } from '#battle/hand/TimeBar'
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardComp } from '#battle/table/card/CardComp'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Label, Node, RichText } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { AnswerWindow } from './AnswerWindow'

const rowGap = 10
/** A lesson leaves out the question and the time, and speaks between the cards and the buttons. */
const lesson = { rise: 58, room: 50 }
/** Whoever loses the cards is still seen above the window, if there is room for both. */
const belowFaces = 202
const maxDepth = 440
const moves = ['', words_ch.askChooseCard_moveType_1, words_ch.askChooseCard_moveType_2]

interface Chosen {
  zone_id: number
  cards: number[]
  card_count: number
}

/** The player chooses from cards that are not his own. */
export class SelectCardWindow extends AnswerWindow {
  override isGameOperate = true
  win!: Node
  confirm!: CommonBtn
  cancel!: CommonBtn
  content!: Node
  operate!: Node
  title!: Label
  desc!: RichText
  timebar!: TimeBar
  private data: logicmsg.CAskChooseCard | null = null
  /** Oldest first */
  private selectedCard: CardComp[] = []
  private _guideIndexedId = 0
  private _canOperate = true
  private _spell: Spell | null = null

  override show(ask: logicmsg.CAskChooseCard, spell: Spell | null = null, guideStep = 0, canOperate = true): void {
    super.show()
    this.data = ask
    this._spell = spell
    this._guideIndexedId = guideStep
    this._canOperate = canOperate && !TableDataMgr.isSpectator
    if (spell) this.title.text = spell.spellName
    // At large tables the prompt lines would cover what is asked. Whoever began it himself knows what they say.
    if (BattleMgr.isSelf(ask.spell_caster_id)) GameCore.clearActionInfo()
    if (guideStep) {
      UserDataMgr.guideData.checkAndAddGuide(this.confirm.node, guideStep + 1)
      this.content.y += lesson.rise
    } else this.desc.text = this.promptOf(ask)
    this.timebar.node.on('over', () => this.playChosen(), this)
    this.waitFor(ask.wait_time?.wait_time ?? 0, this.timebar)
    this.fill(ask)
    this.updateConfirm()
  }

  /** A spell may ask for cards of the player first, and then offer him others. */
  private promptOf({ datas, move_type, min_count }: logicmsg.CAskChooseCard): string {
    const isFromPile = BattleMgr.getZoneTypeById(datas[0]?.zone_id ?? 0) === gameconf.CardZoneType.CZTPile
    if (isFromPile) return StringUtils.Format(words_ch.choose_from_pile, min_count)
    return StringUtils.Format(this._spell?.promptAsking ?? '', moves[move_type] ?? '', min_count)
  }

  /** The window grows with the zones. */
  private fill({ datas }: logicmsg.CAskChooseCard): void {
    let height = 0
    for (const zone of datas) {
      const area = createPrefabNode('prefabs/game/cardArea')?.need(CardArea)
      if (!area) continue
      area.node.y = -height
      this.content.addChild(area.node)
      area.addCards(zone, this._guideIndexedId, this._canOperate)
      area.node.on('selectedChanged', (card: Node) => this.onSelectedChanged(card.need(CardComp)), this)
      height += area.node.height + rowGap
    }
    const foot = this.content.y - height - (this._guideIndexedId ? lesson.room : 0)
    this.operate.y = foot - rowGap
    this.win.height = this.operate.height - foot + rowGap
    const { height: high } = this.win
    const middle = Math.floor(high / 2)
    // What a lesson says stands at a fixed height of the screen.
    this.win.y = this._guideIndexedId ? middle : Math.max(Math.min(middle, belowFaces), high - maxDepth)
  }

  private onSelectedChanged(card: CardComp): void {
    if (card.selected) {
      this.selectedCard.push(card)
      if (this.selectedCard.length > (this.data?.max_count ?? 0)) {
        const oldest = this.selectedCard.shift()
        if (oldest) oldest.selected = false
      }
    } else this.selectedCard = this.selectedCard.filter(one => one !== card)
    this.updateConfirm()
  }

  private get mustChoose(): boolean {
    return !!this.data && (this.data.min_count > 0 || this.data.max_count > 0)
  }

  private updateConfirm(): void {
    const { data, selectedCard } = this
    if (!data) return
    this.confirm.node.active = this._canOperate
    this.cancel.node.active = this._canOperate && this.mustChoose && data.can_cancel
    const count = selectedCard.length
    this.confirm.interactable = !this.mustChoose || (data.min_count <= count && count <= data.max_count)
  }

  onConfirm(): void {
    if (this._guideIndexedId) {
      this.onClose()
      return
    }
    if (!this.mustChoose) {
      this.onCancel()
      return
    }
    const chosen = this.chosenByZone()
    if (this._spell?.useInSpellWhenSelectCard) this._spell.use(chosen)
    else BattleMgr.answers?.chooseCards(chosen)
    this.onClose()
  }

  /** The time is up: what lies chosen is his answer. A window that closes has had one. */
  private playChosen(): void {
    const isComplete = this._canOperate && this.selectedCard.length > 0 && this.confirm.interactable
    if (isComplete && !this.isClosing && BattleMgr.isTimeFinal()) this.onConfirm()
  }

  /** In the order in which the zones were first chosen from. */
  private chosenByZone(): Chosen[] {
    const zones = new Map<number, Chosen>()
    for (const { zoneId, card } of this.selectedCard) {
      const zone = zones.get(zoneId) ?? { zone_id: zoneId, cards: [], card_count: 0 }
      zones.set(zoneId, zone)
      if (card) zone.cards.push(card.id)
      else zone.card_count++
    }
    return [...zones.values()]
  }

  onCancel(): void {
    BattleMgr.answers?.cancel()
    this.onClose()
  }

  override onDestroy(): void {
    super.onDestroy()
    this.selectedCard = []
    this._spell = null
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectCardWindow': Parameters<SelectCardWindow['show']>
  }
}
