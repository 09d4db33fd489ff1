/*
 * Lists the skills of one side at a time in a panel that can be folded away. Showing it subscribes
 * to the roles and draws; later changes just mark it stale, and update redraws it. draw fits
 * ground, foot and node to the measured text and then calls place, because the resting position
 * depends on that height. Clicks switch the side or the fold, and the fold moves in a tween. A
 * countdown hint for new players runs beside this on GameCore's second tick.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, type RichText, type Tween, tween, view } from '#engine'
import { describeSpell } from '#ui/describe/describeSpell'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const knobX = 82
/** From this level on players know where the settings are. */
const knowsSettings = 8
const hintSeconds = 10

/** The skills of the player's hero or of his enemy, with the uses that are left. */
export class HeroSpellView extends Component {
  enemyLabel!: Label
  myLabel!: Label
  enemyImg!: RuntimeImg
  myImg!: RuntimeImg
  sliderNode!: Node
  arrowNode!: Node
  bannerNode!: Node
  spellBgTransform!: Node
  spellDescText!: RichText
  settingPromptLabel!: Label
  private showsEnemy = true
  private isOpen = true
  private enemyRoleId = 0
  private slide: Tween<Node> | null = null
  private hintWasShown = false
  private secondsLeft = hintSeconds
  private isStale = false

  /** `again`: new players have had their hint. */
  initData(again = false): void {
    for (const role of BattleMgr.roles) role.on('changed', this.onChanged, this)
    if (!again) this.initSetPrompt()
    this.updateSelectHeroSpell()
  }

  /** Uses are spent while it is open, and each battle of a series has other heroes. */
  private onChanged(trait: Trait): void {
    if (trait === 'spells' || trait === 'spellUses') this.isStale = true
  }

  /**
   * Several changes before the next update end in a single draw. While a role has no hero_id the
   * flag stays set, so the redraw is postponed and not lost.
   */
  override update(): void {
    // Between two battles of a series nobody has a hero.
    if (this.isStale && BattleMgr.roles.every(({ hero_id }) => hero_id)) this.draw()
  }

  private drawHeroes(): void {
    for (const role of BattleMgr.roles) {
      if (role.isSelf) {
        this.myImg.loadHeroHead(role.hero_id)
        this.myLabel.text = words_ch.self
      } else {
        this.enemyImg.loadHeroHead(role.hero_id)
        this.enemyLabel.text = words_ch.enemy
        this.enemyRoleId = role.id
      }
    }
  }

  set active(active: boolean) {
    if (active) this.show()
    else {
      this.node.active = false
      this.closeSetPrompt()
    }
  }

  show(again = false): void {
    this.node.active = true
    this.initData(again)
  }

  override onLoad(): void {
    view.on('resize', () => this.place(), this)
  }

  /** It hangs from the upper edge, and is folded up behind it. */
  private get restY(): number {
    // For a parent 900 high and a ground of 210, the panel rests at 450 when open and at 450 + 210
    // - 10 = 650 when folded.
    const top = (this.node.parent?.height ?? 0) / 2
    return this.isOpen ? top : top + this.spellBgTransform.height - 10
  }

  private place(): void {
    // A running slide would go on moving the node towards a target computed from the old height.
    this.slide?.stop()
    this.node.y = this.restY
  }

  override onDestroy(): void {
    this.slide?.stop()
  }

  // New players are told that the panel can be switched off

  private initSetPrompt(): void {
    const { node } = this.settingPromptLabel
    node.active = false
    if (this.hintWasShown || GameCore.myUserData.level >= knowsSettings) return
    node.active = true
    // Removing first keeps a second showing from counting two seconds per tick. secondsLeft is not
    // reset, so the countdown goes on where it was.
    GameCore.removeAll(this)
    GameCore.on(GameCore.SECOND_TICK, this.onSec, this)
    // Called at once so that the label has its text before the first tick: it shows 10 now, 1
    // after nine ticks, and closes on the tenth.
    this.onSec()
  }

  private onSec(): void {
    if (this.secondsLeft === 0) {
      this.closeSetPrompt()
      return
    }
    this.settingPromptLabel.text = StringUtils.Format(words_ch.prompt_close_setting, this.secondsLeft)
    this.secondsLeft--
  }

  private closeSetPrompt(): void {
    // Folding or hiding the panel also ends up here, and this view then does not show the hint
    // again.
    this.hintWasShown = true
    this.secondsLeft = 0
    this.settingPromptLabel.node.active = false
    GameCore.removeAll(this)
  }

  // The list

  private updateSelectHeroSpell(): void {
    // Drawn before unfolding: draw places the panel with the new height while it still counts as
    // folded, and updateView then slides it open from there.
    this.draw()
    if (this.isOpen) return
    this.isOpen = true
    this.updateView()
  }

  private draw(): void {
    this.isStale = false
    // Must come before the role is chosen below, because it sets enemyRoleId.
    this.drawHeroes()
    const { showsEnemy, enemyLabel, myLabel, spellDescText } = this
    this.sliderNode.x = showsEnemy ? -knobX : knobX
    this.sliderNode.y = 0
    enemyLabel.color = showsEnemy ? GameStyles.color_white_pure : GameStyles.color_blue4
    myLabel.color = showsEnemy ? GameStyles.color_blue4 : GameStyles.color_white_pure
    const role = showsEnemy ? BattleMgr.getRoleById(this.enemyRoleId) : BattleMgr.selfRole
    // Without a role, or with a hero that has no card, the list becomes empty text.
    const isKnown = role && HeroDataMgr.getHeroCard(role.hero_id)
    spellDescText.text = isKnown ? role.spellIds.map(id => describeSpell(id, role.getSpellUseData(id))).join('') : ''
    // Read after the text is set, since all sizes below follow from it. A text 200 high gives a
    // ground of 210, a foot at -223 and, with a foot 46 high, a node of 269.
    const { height } = spellDescText.node
    this.spellBgTransform.height = height + 10
    this.bannerNode.x = -172
    this.bannerNode.y = -height - 23
    this.node.height = this.bannerNode.height + height + 23
    this.place()
  }

  clickSlider(): void {
    this.showsEnemy = !this.showsEnemy
    this.updateSelectHeroSpell()
  }

  clickSwitch(): void {
    this.isOpen = !this.isOpen
    this.updateView()
  }

  private updateView(): void {
    this.arrowNode.scaleX = this.isOpen ? 0.7 : -0.7
    if (!this.isOpen) this.closeSetPrompt()
    // Two quick clicks would otherwise leave two tweens moving the same y.
    this.slide?.stop()
    this.slide = tween(this.node).to(0.3, { y: this.restY }).start()
  }
}
