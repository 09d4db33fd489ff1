import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { GameSliderComp } from '#ui/controls/GameSliderComp'
import { GameSettingData } from '../data/GameSettingData'

const sounds = {
  music: { volume: 'musicVolume', on: 'musicOn', most: GameSettingData.musicMaxScale },
  effect: { volume: 'effectVolume', on: 'effectOn', most: GameSettingData.effectMaxScale },
  dub: { volume: 'dubVolume', on: 'dubOn', most: GameSettingData.dubMaxScale },
} as const

/** One kind of sound: how loud it is, and whether it is heard at all. */
export class SoundRow extends Component {
  kind: keyof typeof sounds = 'music'
  icon!: Sprite
  slider!: GameSliderComp
  toggle!: Sprite
  percent!: Label

  override onLoad(): void {
    this.toggle.node.on('click', this.onSwitch, this)
    this.slider.node.on('onSlide', this.onSlide, this)
    this.draw()
  }

  private onSwitch(): void {
    AudioMgr.inst.playClick()
    const { on } = sounds[this.kind]
    const { settingData } = UserDataMgr
    settingData[on] = settingData[on] ? 0 : 1
    this.draw()
  }

  private onSlide(): void {
    const { volume, on, most } = sounds[this.kind]
    UserDataMgr.settingData[on] = 1
    UserDataMgr.settingData[volume] = this.slider.value * most
    this.draw()
  }

  private draw(): void {
    const { volume, on, most } = sounds[this.kind]
    const { settingData } = UserDataMgr
    const share = settingData[volume] / most
    const isOn = settingData[on] > 0
    this.slider.value = share
    this.slider.interactable = isOn
    this.icon.grey = !isOn
    this.toggle.picture = isOn ? 'kit/switch_on' : 'kit/switch_off'
    this.percent.text = `${Math.round(share * 100)}%`
  }
}
