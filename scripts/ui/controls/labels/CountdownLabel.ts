import { DateUtils } from '#common/time/DateUtils'
import { Component, type Label } from '#engine'

export class CountdownLabel extends Component {
  countdownLabel!: Label

  set countdown(seconds: number) {
    this.countdownLabel.text = seconds > 0 ? DateUtils.timeRemainDesc(seconds) : ''
  }
}
