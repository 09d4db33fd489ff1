import { type cmsg, gameconf, type Init, logicmsg, type Message, type MessageType } from '#schema/messages'
import { Random } from '#server/Random'
import { type Buff, buffNotice } from './Buff'
import { updateAuras } from './buffs'
import { Card, type Zone } from './Card'
import { conf } from './conf'
import type { Mode } from './Mode'
import { announce, type Book, type Gift } from './Power'
import { given } from './Powers'
import type { Role, Stat } from './Role'

const { CZTPile, CZTDiscard, CZTStack, CZTDuel, CZTRemove } = gameconf.CardZoneType
const { RoleTag } = logicmsg

/** Hears what a seat may know. */
export type Listener = (role: Role, type: MessageType, message: object) => void

type Properties = readonly [Stat | 'handLimit', logicmsg.RoleTag][]

const attributeTags: Properties = [
  ['strength', RoleTag.ROLE_TAG_STRENGTH],
  ['intellect', RoleTag.ROLE_TAG_INTELLECT],
  ['speed', RoleTag.ROLE_TAG_SPEED],
]
/** They follow from attributes. */
const otherTags: Properties = [
  ['attack', RoleTag.ROLE_TAG_ATTACK],
  ['handLimit', RoleTag.ROLE_TAG_HAND_LIMIT],
]

/** The state of one battle. It knows no clocks, sockets or accounts. */
export class Battle {
  readonly roles: Role[] = []
  readonly zones = new Map<number, Zone>()
  readonly pile = this.addZone(CZTPile)
  readonly discard = this.addZone(CZTDiscard)
  readonly stack = this.addZone(CZTStack)
  readonly duel = this.addZone(CZTDuel)
  readonly removed = this.addZone(CZTRemove)
  round = 0
  turn: Role | null = null
  phase = 0
  firstSeat = 1
  /** Everybody has a hero. */
  isOpen = false
  /** The games of a series that are over. */
  readonly series: cmsg.CRespGameRecordDetailInfo.SeriesBattle[] = []
  /** What computers toss for: whatever they think of, the chance of the battle stays as it is. */
  readonly whim: Random
  /** For so many seconds it stood still because of its player. */
  waited = 0
  private lastId = 0
  private readonly told = new Map<Role, Partial<Record<Gift, string>>>()
  private readonly toldGifts = new WeakMap<Buff, string>()
  /** What skills gave when it was told last. */
  private readonly given = new Map<string, number>()

  constructor(
    readonly mode: Mode,
    readonly random: Random,
    readonly book: Book,
    private listener: Listener | null,
    readonly id: number,
    readonly startTime: number,
  ) {
    this.whim = new Random(random.between(1, 2 ** 31))
  }

  addZone(type: gameconf.CardZoneType, owner: Role | null = null): Zone {
    const zone: Zone = { id: (owner ? owner.id * 10 : 0) + type, type, owner, cards: [] }
    this.zones.set(zone.id, zone)
    return zone
  }

  readonly newId = () => ++this.lastId

  /** A new card that lies nowhere yet. */
  card(template_id: number, suit?: number, num?: number, is_dynamic?: boolean): Card {
    return new Card(this.newId(), conf.templates.get(template_id)!, suit, num, is_dynamic)
  }

  /** A card that comes from outside of every pile. */
  newCard(template_id: number): Card {
    const card = this.card(template_id)
    card.zone = this.removed
    this.removed.cards.push(card)
    return card
  }

  role(id: number): Role | undefined {
    return this.roles[id - 11]
  }

  get living(): Role[] {
    return this.roles.filter(role => !role.isDead)
  }

  /** The living from a role on, round the table: the next one sits at his right, the last one at his left. */
  from(role: Role | null): Role[] {
    const at = role ? role.seat - 1 : 0
    return [...this.roles.slice(at), ...this.roles.slice(0, at)].filter(each => !each.isDead)
  }

  others(role: Role): Role[] {
    return this.from(role).filter(each => each !== role)
  }

  friends(role: Role): Role[] {
    return this.from(role).filter(each => this.mode.areFriends(role, each))
  }

  foes(role: Role): Role[] {
    return this.from(role).filter(each => !this.mode.areFriends(role, each))
  }

  /** Whether somebody learns at once which hero the role takes. */
  seesPick(other: Role, role: Role): boolean {
    const { mode } = this
    return mode.seesPick?.(other, role) ?? mode.areFriends(role, other)
  }

  /** What the results go by: in the end everybody knows. */
  areAllies(one: Role, other: Role): boolean {
    const { mode } = this
    return mode.areAllies?.(one, other) ?? mode.areFriends(one, other)
  }

  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>>, to: readonly Role[] = this.roles): void {
    if (this.listener) for (const role of to) this.listener(role, type as unknown as MessageType, message)
  }

  /** Who may know what the role is: a hidden hero is its player's secret. */
  insiders(role: Role): readonly Role[] {
    return role.isFaceDown ? [role] : this.roles
  }

  /** Whether anybody follows the battle. */
  get isHeard(): boolean {
    return this.listener !== null
  }

  /** Sends what is told meanwhile to somebody else. */
  aside(show: (type: MessageType, message: object) => void, run: () => void): void {
    const { listener } = this
    this.listener = (_, type, message) => show(type, message)
    run()
    this.listener = listener
  }

  /** Tells numbers of a role that changed, each after its cause. */
  update(role: Role): void {
    if (!this.isOpen) return
    updateAuras(this, role)
    if (!this.isHeard) return
    this.tellGivers(role)
    this.tellProperties(role, attributeTags)
    // What an awakened attribute gives grows with it.
    for (const buff of role.buffs)
      if (buff.isAura && `${this.giftsOf(buff)}` !== this.toldGifts.get(buff)) this.tellBuff(buff)
    this.tellProperties(role, otherTags)
  }

  private tellProperties(role: Role, properties: Properties): void {
    const told = this.toldOf(role)
    for (const [name, tag] of properties) {
      const data = this.property(role, name)
      const key = `${data.baseValue} ${data.value}`
      if (told[name] === key) continue
      told[name] = key
      this.tag(role, tag, { prop_data: data }, this.insiders(role))
    }
  }

  private tellGivers(role: Role): void {
    for (const giver of role.powers.openGivers) {
      const { power, use } = giver
      const key = `${role.id} ${use.spell}`
      const before = this.given.get(key)
      const now = Object.keys(power.gives!).reduce((sum, gift) => sum + given(giver, gift as Gift), 0)
      this.given.set(key, now)
      // What a hero brings along is no news.
      if (before !== undefined && now !== before) announce({ ...use, index: Number(now < before) })
    }
  }

  tag(role: Role, tag: logicmsg.RoleTag, data: Init<logicmsg.RoleTagData>, to?: readonly Role[]): void {
    this.tell(logicmsg.CNotifyUpdateRoleTag, { role_id: role.id, tag, data }, to)
  }

  /** All numbers of a role, which a new hero needs. */
  tags(role: Role, to: readonly Role[] = this.roles): void {
    const value: Record<number, Init<logicmsg.RoleTagData>> = {
      [RoleTag.ROLE_TAG_HP]: { iValue: role.hp },
      [RoleTag.ROLE_TAG_MAX_HP]: { uValue: role.maxHp },
      [RoleTag.ROLE_TAG_FORCE]: { uValue: role.force },
      [RoleTag.ROLE_TAG_FACE_DOWN]: { bValue: role.isFaceDown },
      [RoleTag.ROLE_TAG_DAMAGE_HP]: { uValue: role.damage },
    }
    for (const [name, tag] of [...attributeTags, ...otherTags]) {
      const data = this.property(role, name)
      value[tag] = { prop_data: data }
      this.toldOf(role)[name] = `${data.baseValue} ${data.value}`
    }
    const insiders = this.insiders(role)
    const isInside = (each: Role) => insiders.includes(each)
    this.tell(logicmsg.CNotifyUpdateRoleTags, { role_id: role.id, value: value as never }, to.filter(isInside))
    if (!role.isFaceDown) return
    const uValue = role.maxHp - role.hp
    const others = to.filter(each => !isInside(each))
    this.tag(role, RoleTag.ROLE_TAG_LOST_HP, { uValue }, others)
  }

  tellBuff(buff: Buff, isGone = false, to?: readonly Role[]): void {
    if (!this.isHeard) return
    const gifts = this.giftsOf(buff)
    if (!to) this.toldGifts.set(buff, `${gifts}`)
    this.tell(logicmsg.CNotifyRoleBuffEffect, buffNotice(buff, gifts, isGone), to)
  }

  private giftsOf(buff: Buff): [Gift, number][] {
    if (buff.isWaiting) return []
    const use = buff.role.use(buff.spell, null, buff)
    const power = this.book.buffs[buff.conf] ?? {}
    return (Object.keys(power.gives ?? {}) as Gift[]).map(gift => [gift, given({ power, use }, gift)])
  }

  private property(role: Role, name: Gift) {
    return { value: role.value(name), baseValue: role.base[name] ?? 0 }
  }

  private toldOf(role: Role): Partial<Record<Gift, string>> {
    let told = this.told.get(role)
    if (!told) this.told.set(role, (told = {}))
    return told
  }
}
