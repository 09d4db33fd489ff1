import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, hex, type Label, type Node, register, type Sprite, type Touch } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { DeckRow } from '#ui/tiles/DeckRow'
import { TipsMgr } from '#ui/tips/TipsMgr'
import type { Praises } from '../records/Praises'
import type { Row } from './sides'

const dim = 0x9aa2cc
const noGender = '#ffd376'
/** From the middle of a row: gods stand at the inner end, opposite to the other side. */
const inner = { fighter: 302, words: 172 }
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
  private userId = 0

  setData({ one, figure, isOwn, isKnown }: Row, isLeft: boolean): void {
    this.userId = isKnown ? one.user_id : 0
    const side = isLeft ? 1 : -1
    this.fighter.x = side * inner.fighter
    this.words.x = side * inner.words
    this.deck.x = isLeft ? deck.left : deck.right
    const hero = HeroDataMgr.getHeroCard(one.hero_id)
    const isWon = one.result === 1
    this.ground.picture = isOwn ? 'popup/bg_battledetail_own' : 'popup/bg_battledetail'
    this.ground.color = isWon || !isOwn ? 0xffffff : dim
    this.light.active = isWon
    this.hero.loadSkin(one.skin_id || (hero?.OriginSkin ?? one.hero_id))
    this.hero.gray = !isWon
    this.frame.picture = isWon ? 'kit/quality_4' : 'kit/quality_1'
    this.mvp.active = one.is_mvp
    this.figure.picture = figure
    this.heroName.text = hero?.Name ?? ''
    this.nickname.text = one.nickname
    this.nickname.color = hex(GameStyles.colourText('hex_text_gender_', one.gender || -1) || noGender)
    this.result.picture = one.result ? `base/userinfo/gameresult_${one.is_escape ? 'run' : one.result}` : ''
    this.cards.cards = one.build_cards
    this.praises.titles = one.game_title
    this.cards.node.y = one.game_title.length ? 17 : 0
  }

  showSimpleInfo(touch: Touch): void {
    if (!UserDataMgr.isRobot(this.userId)) {
      TipsMgr.showUserSimpleInfoTips({ id: this.userId, isCheck: false }, touch)
    }
  }
}
register('BattleDetailItemComp', BattleDetailItemComp)
