/*
 * Creates and keeps the panels that single modes bring into the match window, and passes the
 * window's calls on to them. A panel is made from its prefab on first show and switched on and off
 * afterwards. The arena and caiquan panels take ticks, punishments and the search state; the
 * tournament's and the team's are shown and hidden but get none of these.
 */
import type { Node } from '#engine'
import { Team2v2MatchViewComp } from '#features/match/team/Team2v2MatchViewComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { ModeChoice } from './ModeChoice'
import { CompetitionPanel, ModePanel } from './ModePanel'

/** Where the panels lie. */
interface Places {
  /**
   * Needs a parent, and normalDeckNode as its direct child, since panels are placed by the indices
   * of both.
   */
  readonly matchContent: Node
  readonly normalDeckNode: Node
  readonly startNode: Node
}

/** What single modes put into the match window. Each panel is made when it is first needed, and then kept. */
export class ModePanels {
  private _arenaMatchView: ModePanel | null = null
  private _caiquanMatchView: ModePanel | null = null
  private _competitionView: CompetitionPanel | null = null
  private _team22MatchViewComp: Team2v2MatchViewComp | null = null

  constructor(private readonly places: Places) {}

  /** The team has its place beside every mode's own panel, and stays. */
  hide(): void {
    for (const panel of [...this.timed, this._competitionView]) if (panel) panel.node.active = false
  }

  /** Panels that count down, and know of punishments. */
  private get timed(): readonly (ModePanel | null)[] {
    return [this._arenaMatchView, this._caiquanMatchView]
  }

  onTick(): void {
    // Hidden panels get no ticks, whereas punishments and the search state reach them too.
    for (const panel of this.timed) if (panel?.node.active) panel.onTick()
  }

  updatePunishView(): void {
    for (const panel of this.timed) panel?.updatePunishView()
  }

  set isMatching(isMatching: boolean) {
    for (const panel of this.timed) if (panel) panel.isMatching = isMatching
  }

  showArena(modeId: number): void {
    this._arenaMatchView = this.show(this._arenaMatchView, 'prefabs/win/arena/arenaMatchView', modeId)
  }

  get arenaIsClosed(): boolean {
    // Compared with false, so a panel that was never made does not count as closed.
    return this._arenaMatchView?.isInActiveTime === false
  }

  showCaiquan(modeId: number): void {
    this._caiquanMatchView = this.show(this._caiquanMatchView, 'prefabs/win/ladder/caiquanMatchView', modeId)
  }

  get hasCaiquan(): boolean {
    return this._caiquanMatchView !== null
  }

  private show(known: ModePanel | null, prefab: string, modeId: number): ModePanel | null {
    // A kept panel is redrawn under the modeId it was made with.
    if (known) {
      known.node.active = true
      known.updateView()
      return known
    }
    // Without a panel nothing is kept, and the next call tries again.
    const panel = createPrefabNode(prefab)?.get(ModePanel) ?? null
    if (!panel) return null
    const { matchContent } = this.places
    // A sibling right after matchContent, so hiding matchContent leaves the panel visible.
    matchContent.parent!.addChild(panel.node, matchContent.index + 1)
    panel.modeId = modeId
    return panel
  }

  showCompetition({ competitionId, modeId }: ModeChoice): void {
    if (this._competitionView) {
      this._competitionView.node.active = true
      // Its decks, too, may have changed.
      this._competitionView.modeId = modeId
      return
    }
    const panel = createPrefabNode('prefabs/win/ladder/competitionMatchView')?.get(CompetitionPanel)
    if (!panel) return
    const { matchContent, normalDeckNode, startNode } = this.places
    matchContent.addChild(panel.node, normalDeckNode.index)
    // modeId goes last: the panel draws itself when it is set, and has the tournament and the
    // start row by then.
    panel.competitionId = competitionId
    panel.startNode = startNode
    panel.modeId = modeId
    this._competitionView = panel
  }

  get competition(): CompetitionPanel | null {
    return this._competitionView
  }

  showTeam(): void {
    if (!this._team22MatchViewComp) {
      this._team22MatchViewComp =
        createPrefabNode('prefabs/win/ladder/team2V2MatchView')?.need(Team2v2MatchViewComp) ?? null
      if (!this._team22MatchViewComp) return
      // At 0 the team lies beneath the rest of the page.
      this.places.matchContent.addChild(this._team22MatchViewComp.node, 0)
    }
    this._team22MatchViewComp.updateView()
    this._team22MatchViewComp.node.active = true
  }

  hideTeam(): void {
    if (this._team22MatchViewComp) this._team22MatchViewComp.node.active = false
  }
}
