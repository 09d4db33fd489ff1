import { Component } from '#engine/nodes/component'

/** Its node comes into sight when frames and buttons are painted, never as bare words. */
export class RevealWhenPainted extends Component {
  /** Time is short there: it comes at once, with what there is. */
  isBrief = false
}
