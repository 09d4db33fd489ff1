/*
 * Shows the entries for a seat or a guild member on one fixed set of buttons. Both ways end in
 * `fill`, which spreads the entries over the buttons, and a tap then runs through `choose`.
 * `offered` keeps the texts last shown for a seat, so `keepTo` can notice that the seat offers
 * something else.
 */
import { Component, type Layout, type Node, stopTweens } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { guildMemberMenu } from './guildMemberMenu'
import { type SeatMenuEntry, type SeatMenuRequest, seatMenu } from './seatMenu'
import { TableMenuItem } from './TableMenuItem'

const gap = 30
const menuY = -101
/** The places that few entries take of four. */
const slots: Record<number, number[]> = { 1: [3], 2: [0, 3], 3: [0, 1, 3] }
const allSlots = [0, 1, 2, 3]

/**
 * What both kinds of entry have in common. Seat entries carry no `isEnabled`, which `fill` takes
 * as enabled.
 */
interface Entry {
  text: string
  isEnabled?: boolean
  staysOpen?: boolean
  run(): void
}

const textsOf = (entries: readonly SeatMenuEntry[]) => entries.map(each => each.phoneText).join()

/** The buttons beside a seat of a room, or beside a member of the guild. */
export class TableMenuViewMobie extends Component {
  items: Node[] = []
  layout!: Layout
  layout2!: Node
  /** What the buttons of a seat say. */
  private offered = ''

  override onLoad(): void {
    this.node.on('back', this.hide, this)
    this.node.add(OpenMenu)
  }

  showTableMenuView(request: SeatMenuRequest): void {
    const entries = seatMenu(request)
    if (request.userid && !entries.length) {
      this.hide()
      return
    }
    this.offered = textsOf(entries)
    this.fill(
      entries.map(entry => ({ ...entry, text: entry.phoneText })),
      slots[entries.length] ?? allSlots,
    )
    // `showGuildMenuView` switches the layout off, so it has to be switched on again for a seat.
    this.layout.enabled = true
    this.layout.gapX = gap
    this.layout.columns = Math.min(2, entries.length)
    Object.assign(this.layout.node, { x: 0, y: menuY })
    this.show()
  }

  /** Goes when the seat offers something else by now. */
  keepTo(request: SeatMenuRequest): void {
    if (this.node.active && textsOf(seatMenu(request)) !== this.offered) this.hide()
  }

  /** The prefab has placed these buttons. */
  showGuildMenuView(userId: number): void {
    this.layout.enabled = false
    const entries = guildMemberMenu(userId)
    this.fill(entries, [...entries.keys()])
    this.show()
  }

  hide(): void {
    stopTweens(this.node)
    this.node.active = false
  }

  private show(): void {
    this.layout2.active = false
    this.node.active = true
  }

  /**
   * `places` names the button for each entry. With two entries and [0, 3], button 0 gets entry 0
   * and button 3 gets entry 1; for the others `indexOf` gives -1, no entry is found and the button
   * is hidden.
   */
  private fill(entries: Entry[], places: number[]): void {
    for (const [i, node] of this.items.entries()) {
      const entry = entries[places.indexOf(i)]
      node.active = !!entry
      if (!entry) continue
      const item = node.need(TableMenuItem)
      item.init(entry.text)
      item.setEnable(entry.isEnabled ?? true)
      item.setThisArg(this)
      item.setCallback(() => this.choose(entry))
    }
  }

  private choose(entry: Entry): void {
    entry.run()
    // Running the entry may take this menu down with its window, hence the look at `alive` before
    // hiding.
    if (!entry.staysOpen && this.alive) this.hide()
  }
}
