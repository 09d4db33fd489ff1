import { Component } from '#engine/nodes/component'

/** A scene or window: all of it comes into sight together, never as bare words. */
export class RevealWhenPainted extends Component {
  /** It has to be answered in time: it is painted first, and does not wait for what lies behind it. */
  isTimed = false
  /** Much goes on in it: once it was seen, nothing that comes later stops it. */
  isRunning = false
}
