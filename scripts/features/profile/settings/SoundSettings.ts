import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { GameSettingData } from '#features/profile/data/GameSettingData'
import type { SoundRow } from './SoundRow'

const { musicMaxScale, effectMaxScale, dubMaxScale } = GameSettingData

/** The volumes of music, effects and voices. Moving a slider also switches its sound on. */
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
    this.music.flip(on => {
      UserDataMgr.settingData.musicOn = on
    })
    this.draw()
  }

  onEffectSwitchClick(): void {
    this.effect.flip(on => {
      UserDataMgr.settingData.effectOn = on
    })
    this.draw()
  }

  onDubSwitchClick(): void {
    this.dub.flip(on => {
      UserDataMgr.settingData.dubOn = on
    })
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
