import { AudioMgr } from '#core/AudioMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { GameSliderComp } from '#ui/controls/choices/GameSliderComp'

/** One kind of sound: how loud it is, and whether it is heard at all. */
export class SoundRow extends Component {
  icon!: Sprite
  slider!: GameSliderComp
  toggle!: Sprite
  percent!: Label
  private isOn = true

  /** The volume is a share of the loudest. */
  show(volume: number, on: number): void {
    this.isOn = on > 0
    this.slider.value = volume
    this.slider.interactable = this.isOn
    this.icon.grey = !this.isOn
    this.toggle.picture = this.isOn ? 'kit/switch_on' : 'kit/switch_off'
    this.percent.text = `${Math.round(volume * 100)}%`
  }

  flip(turn: (on: number) => void): void {
    // What turns sounds off is still heard.
    if (this.isOn) AudioMgr.inst.playClick()
    turn(this.isOn ? 0 : 1)
  }
}
