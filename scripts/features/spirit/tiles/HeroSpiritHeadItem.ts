/*
 * Draws one spirit's head with his ring, level and status sign, or an empty place if there is
 * none. Setting spiritId redraws at once from the player's data; when those data change later, the
 * owner has to call redraw. Brightness is a state of its own, written by redraw, by selection and
 * by callers through activate, so the last write counts.
 */
import { GameStyles } from '#common/GameStyles'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite, sprite } from '#engine'
import { setMark } from '#ui/controls/marks/marks'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const activeColor = 0xffffff

/** A spirit's head in the ring of his rarity; while he is away one sees where. */
export class HeroSpiritHeadItem extends Component {
  head!: RuntimeImg
  headSprite!: Sprite
  qualityIcon!: Sprite
  statu!: Sprite
  level!: Label
  levelPlate!: Node
  /**
   * Read only in redraw, so set it before the id, or the sign stays as it is until the next
   * redraw.
   */
  statuVisible = true
  /** Goes dark for whoever cannot be chosen. */
  enableActive = true
  private id = 0
  private isActive = true
  private isSelected = false
  /**
   * The tick and the free sign are made when first needed, then kept and merely switched on and
   * off.
   */
  private tick: Node | null = null
  private addIcon: Node | null = null

  /** 0 empties the place. */
  get spiritId(): number {
    return this.id
  }
  set spiritId(id: number) {
    this.id = id
    this.redraw()
  }

  /** After the server told where the spirits are. */
  redraw(): void {
    const { spiritData } = UserDataMgr
    const spirit = spiritData.getSpiritById(this.id)
    // The tile's id names one spirit of the player's, while hero_spirit_id names his kind, which
    // has the rarity and the picture. If the player has no such spirit, kind 0 is looked up.
    const kind = HeroSpiritDataMgr.getHeroSpiritData(spirit?.hero_spirit_id ?? 0)
    if (kind) this.head.loadHeroSpiritHead(kind.Id)
    else this.head.unLoad()
    this.levelPlate.active = !!spirit
    this.level.text = spirit ? words_ch.herospirit + spirit.level : ''
    setMark(this.qualityIcon, kind ? `base/quality/bg_pinzhi_0${kind.Rare}` : '')
    // A status of 0 shows no sign; a status of 2 would show spirit_statu_2.
    const isAway = this.statuVisible && !!spirit?.status
    setMark(this.statu, isAway ? `adventure/herospirit/spirit_statu_${spirit.status}` : '')
    if (this.addIcon) this.addIcon.active = !kind
    // Bright only if he is idle and not selected. An empty place keeps the brightness it had.
    if (kind) this.activate = spiritData.spiritIsIdle(this.id) && !this.isSelected
  }

  get activate(): boolean {
    return this.isActive
  }
  /**
   * The value is kept even when enableActive is false; only the tint is left alone then. The
   * treasury uses this to keep its guard bright.
   */
  set activate(isActive: boolean) {
    this.isActive = isActive
    if (!this.enableActive) return
    for (const picture of [this.headSprite, this.qualityIcon])
      picture.color = isActive ? activeColor : GameStyles.disableColor
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return
    this.isSelected = selected
    if (selected) {
      const look = { picture: 'adventure/herospirit/bg_duigou', w: 52, h: 52 }
      this.tick ??= this.node.addChild(sprite('tick', look).node)
    }
    if (this.tick) this.tick.active = selected
    this.activate = !selected
  }

  /** The place is free. */
  showAddIcon(): void {
    // Index 0 puts the sign beneath the head and the ring. Once it exists, redraw shows it
    // whenever no kind is found for the id.
    this.addIcon ??= this.node.addChild(
      sprite(
        'free',
        { picture: 'adventure/party/free' },
        sprite('add', { picture: 'adventure/party/join', w: 56, h: 56 }),
      ).node,
      0,
    )
    this.addIcon.active = this.id === 0
  }
}
