import { UserDataMgr } from '#core/UserDataMgr'
import { Component } from '#engine'
import { GameSettingData } from '#features/profile/data/GameSettingData'
import type { SoundRow } from './SoundRow'

const { musicMaxScale, effectMaxScale, dubMaxScale } = GameSettingData

/** Whoever moves a slider wants to hear it. */
export class SoundSettings extends Component {
  music!: SoundRow
  effect!: SoundRow
  dub!: SoundRow

  override onLoad(): void {
    this.draw()
  }

  private draw(): void {
    const { musicVolume, musicOn, effectVolume, effectOn, dubVolume, dubOn } = UserDataMgr.settingData
    this.music.show(musicVolume / musicMaxScale, musicOn)
    this.effect.show(effectVolume / effectMaxScale, effectOn)
    this.dub.show(dubVolume / dubMaxScale, dubOn)
  }

  onMusicSwitchClick(): void {
    UserDataMgr.settingData.musicOn = this.music.flip()
    this.draw()
  }

  onEffectSwitchClick(): void {
    UserDataMgr.settingData.effectOn = this.effect.flip()
    this.draw()
  }

  onDubSwitchClick(): void {
    UserDataMgr.settingData.dubOn = this.dub.flip()
    this.draw()
  }

  onMusicSlide(): void {
    UserDataMgr.settingData.musicOn = 1
    UserDataMgr.settingData.musicVolume = this.music.slider.value * musicMaxScale
    this.draw()
  }

  onEffectSlide(): void {
    UserDataMgr.settingData.effectOn = 1
    UserDataMgr.settingData.effectVolume = this.effect.slider.value * effectMaxScale
    this.draw()
  }

  ondubSlide(): void {
    UserDataMgr.settingData.dubOn = 1
    UserDataMgr.settingData.dubVolume = this.dub.slider.value * dubMaxScale
    this.draw()
  }
}
