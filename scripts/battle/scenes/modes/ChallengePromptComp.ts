import { Component, type Label } from '#engine'

/** A hint for the stage of a beginner's challenge. */
export class ChallengePromptComp extends Component {
  lb_prompt!: Label

  set value(text: string) {
    this.lb_prompt.text = text
  }
}
