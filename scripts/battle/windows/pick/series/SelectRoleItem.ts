/*
 * Shows the place of one player in the four-player draft: his name and colours, the hero he
 * banned, the hero he has in mind and a light during his turn. `init` binds it to a role, and
 * afterwards the window drives it through setters and `offer`. The offer and the hero in mind may
 * come in either order, as each is stored and the later one completes the picture.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { offeredLife, showBrief } from '#battle/windows/pick/heroBrief'
import { words_ch } from '#common/texts/words_ch'
import { Component, hex, type Label, type Node, type Sprite } from '#engine'
import type { logicmsg } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Spread } from '#ui/screen/Spread'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

const looks = {
  own: { side: '#b4d4ff', seat: '#566d92', ground: 'pick2v2/own' },
  enemy: { side: '#ffb5b5', seat: '#925656', ground: 'pick2v2/foe' },
}

/** Where the banned hero makes room for the chosen one. */
const aside = { x: 92, y: 112, scale: 0.8 }

/** One of four players: whom he has banned and chosen, and whether it is his turn. */
export class SelectRoleItem extends Component {
  ground!: Sprite
  seatNameLab!: Label
  figure!: Label
  roleName!: Label
  heroHeadImg!: RuntimeImg
  heroBorderNode!: Node
  /**
   * The class itself never writes these attribute fields; `showHero` hands the whole item to
   * `showBrief`.
   */
  strengthSp!: Sprite
  strengthNumLabel!: NumLabel
  intellectSp!: Sprite
  intellectNumLabel!: NumLabel
  speedSp!: Sprite
  speedNumLabel!: NumLabel
  lb_atk!: Label
  lb_hp!: Label
  heroName!: Label
  selectRoleAttr!: Node
  /** The player himself, until he thinks of a hero. */
  face!: UserHeadComp
  banHero!: RuntimeImg
  /** With the stamp on it. */
  banNode!: Node
  selectNode!: RuntimeSpine
  roleId = 0
  userId = 0
  private isFriendly = false
  /**
   * 0 until he has a hero in mind.
   */
  private preHero = 0
  /**
   * Hit points by hero id, replaced with every offer.
   */
  private life: ReadonlyMap<number, number> = new Map()

  init(role: RoleData): void {
    this.roleId = role.id
    this.userId = role.userId
    // True for the player himself as well as for his partner, who share a figure.
    this.isFriendly = role.figure === BattleMgr.selfRole?.figure
    const look = this.isFriendly ? looks.own : looks.enemy
    this.ground.picture = look.ground
    this.roleName.text = role.playerName
    this.face.avatar = role.player?.avatar_data
    this.seatNameLab.text = role.fixedViewSeat + words_ch.seatDesc
    this.seatNameLab.color = hex(look.seat)
    const friend = role.isSelf ? words_ch.select2v2_figure1 : words_ch.select2v2_figure2
    this.figure.text = this.isFriendly ? friend : words_ch.select2v2_figure3
    this.figure.color = hex(look.side)
    // Goes through the setter to give the name its colour, so `isFriendly` must be known by now.
    this.selected = false
  }

  /** It is his turn. */
  set selected(selected: boolean) {
    this.selectNode.node.active = selected
    if (selected) this.selectNode.loadAndPlay('UI/banpick/xdf', 'animation', true)
    // Friendly names keep the bright colour all the time, enemies get it only during their turn.
    this.roleName.color = hex(selected || this.isFriendly ? '#ffdf89' : '#b36969')
  }

  /** The light runs round the whole panel. */
  override onResize(): void {
    // A panel 300 high with a light of 200 stretches it by 1.5.
    this.selectNode.node.scaleY = this.node.height / this.node.need(Spread).h
  }

  set banId(heroId: number) {
    // An id of 0 or less means no ban and leaves the stamp as it is.
    if (heroId <= 0) return
    this.banNode.active = true
    this.banHero.loadHeroHead(heroId)
  }

  /** What he chooses from tells the hit points of this battle. */
  offer(heroes: readonly logicmsg.CAskSelectHero.HeroData[]): void {
    this.life = offeredLife(heroes)
    // Redraws a hero set before the offer came, now with his hit points.
    if (this.preHero) this.showHero()
  }

  set preHeroId(heroId: number) {
    this.preHero = heroId
    this.face.node.active = false
    // The ban moves aside even if there is none yet, so a stamp shown later is already in place.
    Object.assign(this.banNode, aside)
    this.selectRoleAttr.active = true
    this.showHero()
  }

  private showHero(): void {
    // A hero outside the last offer has no hit points in the map, and `undefined` is passed on.
    showBrief(this, this.heroName, this.preHero, this.life.get(this.preHero))
  }
}
