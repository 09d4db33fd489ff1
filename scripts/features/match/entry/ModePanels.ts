/*
 * Creates, places, shows and hides the panels that belong to single modes, and the team panel of
 * 2v2. A show method reuses the panel it has kept or builds it from its prefab, and a prefab that
 * yields nothing leaves the field null, so the next call tries again. Ticks and punishments are
 * passed on to the arena and caiquan panels.
 */
import type { Node } from '#engine'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { Team2v2MatchViewComp } from '../team/Team2v2MatchViewComp'
import type { ModeChoice } from './ModeChoice'
import { CompetitionPanel, ModePanel } from './ModePanel'

/** Where the panels lie. */
interface Places {
  readonly matchContent: Node
  /**
   * Has to be a child of matchContent, because its index is used to insert the tournament panel
   * there.
   */
  readonly normalDeckNode: Node
  readonly startNode: Node
}

/** What single modes put into the match window. Each panel is made when it is first needed, and then kept. */
export class ModePanels {
  private arenaMatchView: ModePanel | null = null
  private caiquanMatchView: ModePanel | null = null
  private competitionView: CompetitionPanel | null = null
  private teamView: Team2v2MatchViewComp | null = null

  constructor(private readonly places: Places) {}

  /** The team has its place beside every mode's own panel, and stays. */
  hide(): void {
    for (const panel of [...this.timed, this.competitionView]) if (panel) panel.node.active = false
  }

  /** Panels that count down, and know of punishments. */
  private get timed(): readonly (ModePanel | null)[] {
    return [this.arenaMatchView, this.caiquanMatchView]
  }

  onTick(): void {
    // Hidden panels are skipped here, while updatePunishView reaches them too.
    for (const panel of this.timed) if (panel?.node.active) panel.onTick()
  }

  updatePunishView(): void {
    for (const panel of this.timed) panel?.updatePunishView()
  }

  showArena(modeId: number): void {
    this.arenaMatchView = this.show(this.arenaMatchView, 'prefabs/win/arena/arenaMatchView', modeId)
  }

  get arenaIsClosed(): boolean {
    // Compared with false on purpose: without a panel the value is undefined, and the arena does
    // not count as closed.
    return this.arenaMatchView?.isInActiveTime === false
  }

  showCaiquan(modeId: number): void {
    this.caiquanMatchView = this.show(this.caiquanMatchView, 'prefabs/win/ladder/caiquanMatchView', modeId)
  }

  get hasCaiquan(): boolean {
    // Stays true after the panel has been hidden.
    return this.caiquanMatchView !== null
  }

  private show(known: ModePanel | null, prefab: string, modeId: number): ModePanel | null {
    if (known) {
      known.node.active = true
      known.updateView()
      return known
    }
    const panel = createPrefabNode(prefab)?.get(ModePanel) ?? null
    if (!panel) return null
    const { matchContent } = this.places
    // Becomes the next sibling of matchContent, at 4 if that is at 3, so switching matchContent
    // off does not hide it. matchContent must have a parent.
    matchContent.parent!.addChild(panel.node, matchContent.index + 1)
    panel.modeId = modeId
    return panel
  }

  showCompetition({ competitionId, modeId }: ModeChoice): CompetitionPanel | null {
    if (this.competitionView) {
      this.competitionView.node.active = true
      this.competitionView.updateView()
      return this.competitionView
    }
    const panel = createPrefabNode('prefabs/win/ladder/competitionMatchView')?.get(CompetitionPanel)
    if (!panel) return null
    const { matchContent, normalDeckNode, startNode } = this.places
    matchContent.addChild(panel.node, normalDeckNode.index)
    panel.competitionId = competitionId
    // Lets the panel work on the same start node as the window.
    panel.startNode = startNode
    panel.modeId = modeId
    this.competitionView = panel
    return panel
  }

  showTeam(): void {
    if (!this.teamView) {
      this.teamView = createPrefabNode('prefabs/win/ladder/team2V2MatchView')?.need(Team2v2MatchViewComp) ?? null
      // Nothing is kept on failure, and the team view is simply left out this time.
      if (!this.teamView) return
      this.places.matchContent.addChild(this.teamView.node, 0)
    }
    // Updated before it is switched on, so it does not appear with old contents.
    this.teamView.updateView()
    this.teamView.node.active = true
  }

  hideTeam(): void {
    if (this.teamView) this.teamView.node.active = false
  }
}
