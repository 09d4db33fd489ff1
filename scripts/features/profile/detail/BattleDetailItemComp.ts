/*
 * Fills one participant's row in the details of a battle. The window sets the side first, then the
 * user whose card may be opened, and then calls either setData or setBossData; both share
 * updateView and differ only in the small sign beside the hero. Everything is judged from the
 * viewed player, who need not be the one at the screen.
 */
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Node, type Sprite, type Touch } from '#engine'
import type { Praises } from '#features/profile/records/Praises'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { DeckRow } from '#ui/tiles/decks/DeckRow'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { isFoe, type Participant } from './sides'

const lostColor = 0x9aa2cc
const noGender = '#ffd376'
/** From the middle of a row: gods stand at the inner end, opposite to the other side. */
const inner = { fighter: 302, words: 172 }
const forceSize = { width: 48, height: 48 }
const deck = { left: -354, right: -98 }

/** Somebody who took part in a battle. */
export class BattleDetailItemComp extends Component {
  ground!: Sprite
  light!: Node
  fighter!: Node
  hero!: RuntimeImg
  frame!: Sprite
  mvp!: Node
  figure!: Sprite
  words!: Node
  heroName!: Label
  nickname!: Label
  result!: Sprite
  deck!: Node
  cards!: DeckRow
  praises!: Praises
  /** Whose card a touch on the name opens; 0 is nobody. */
  userId = 0

  /**
   * Fighter and words are mirrored about the middle: 302 and 172 on the left side, -302 and -172
   * on the right. The cards run the same way on both sides, so the deck has a start of its own for
   * each instead of a changed sign.
   */
  set isLeft(isLeft: boolean) {
    const side = isLeft ? 1 : -1
    this.fighter.x = side * inner.fighter
    this.words.x = side * inner.words
    this.deck.x = isLeft ? deck.left : deck.right
  }

  /** As somebody sees him who took part, too. */
  setData(viewed: Participant, one: Participant, modeId: number): void {
    this.updateView(viewed, one)
    this.figure.picture = figureOf(viewed, one, modeId)
  }

  /** Against a boss, forces fight beside each other. */
  setBossData(viewed: Participant, one: Participant): void {
    this.updateView(viewed, one)
    this.figure.picture = `base/baseui/force_${one.hero_force}`
    // Larger than the sign of an ordinary row, and never set back, so a row should not pass from
    // setBossData to setData.
    Object.assign(this.figure.node, forceSize)
  }

  private updateView(viewed: Participant, one: Participant): void {
    const isOwn = one.user_id === viewed.user_id
    const hero = HeroDataMgr.getHeroCard(one.hero_id)
    const isWon = one.result === 1
    this.ground.picture = isOwn ? 'popup/bg_battledetail_own' : 'popup/bg_battledetail'
    // Only the viewed player's own row is darkened by a defeat.
    this.ground.color = isWon || !isOwn ? 0xffffff : lostColor
    this.light.active = isWon
    // Without a skin of his own the hero wears his original one, and if the table does not know
    // him, his id serves as the skin.
    this.hero.loadSkin(one.skin_id || (hero?.OriginSkin ?? one.hero_id))
    this.hero.gray = !isWon
    this.frame.picture = isWon ? 'kit/quality_4' : 'kit/quality_1'
    this.heroName.text = hero?.Name ?? ''
    this.nickname.text = one.nickname
    this.nickname.color = hex(GameStyles.colourText('hex_text_gender_', one.gender || -1) || noGender)
    // A result of 0 shows no sign. Having run away takes precedence over the result itself.
    this.result.picture = one.result ? `base/userinfo/gameresult_${one.is_escape ? 'run' : one.result}` : ''
    this.cards.cards = one.build_cards
    this.showMvp(one)
  }

  private showMvp({ is_mvp, game_title }: Participant): void {
    this.mvp.active = is_mvp
    this.praises.titles = game_title
    // Praises stand under the cards, so the cards move up by 17 to make room.
    this.cards.node.y = game_title.length ? 17 : 0
  }

  showSimpleInfo(touch: Touch): void {
    if (!UserDataMgr.isRobot(this.userId)) {
      TipsMgr.showUserSimpleInfoTips({ id: this.userId, isCheck: false }, touch)
    }
  }
}

/** What he was to the other, or who he was where everybody hides it. */
function figureOf(viewed: Participant, one: Participant, modeId: number): string {
  const isOwn = one.user_id === viewed.user_id
  // The viewed player's figure tells whether the record holds identities at all. If it does, each
  // row shows its own, including his.
  if (ModeDataMgr.isZSZB(modeId) && viewed.ori_figure) return `base/userinfo/f_${one.ori_figure}`
  if (isOwn) return ''
  return `base/userinfo/icon_${ModeDataMgr.isZSZB(modeId) || isFoe(one, viewed) ? 'enemy' : 'friend'}`
}
