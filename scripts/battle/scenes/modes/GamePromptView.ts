/*
 * Shows one line about the goal of the battle and keeps the title and picture that a press on the
 * question button hands to the rules window; an empty picture hides that button.
 */
import { Component, type Label, type Node } from '#engine'
import { WinMgr } from '#ui/windows/WinMgr'

/** What the mode is about, with a button for its rules. */
export class GamePromptView extends Component {
  lb_prompt!: Label
  questionNode!: Node
  private winTitle = ''
  private picture = ''

  setData(text: string, title: string, picture: string): void {
    this.lb_prompt.text = text
    this.winTitle = title
    this.picture = picture
    this.questionNode.active = picture !== ''
  }

  clickQuestion(): void {
    WinMgr.showWin(WinMgr.GUIDEPROMPTWIN, WinMgr.None, this.winTitle, this.picture)
  }
}
