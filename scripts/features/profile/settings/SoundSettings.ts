/*
 * Links three sound rows to the stored settings. A click or a slide first writes to settingData
 * and then redraws all three rows from there, so what is shown follows what is stored.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { GameSettingData } from '#features/profile/data/GameSettingData'
import type { SoundRow } from './SoundRow'

const { musicMaxScale, effectMaxScale, dubMaxScale } = GameSettingData
const loudest = { music: musicMaxScale, effect: effectMaxScale, dub: dubMaxScale }
type Kind = keyof typeof loudest

/** The volumes of music, effects and voices. Moving a slider also switches its sound on. */
export class SoundSettings extends Component {
  music!: SoundRow
  effect!: SoundRow
  dub!: SoundRow

  override onLoad(): void {
    this.draw()
  }

  private draw(): void {
    const { settingData } = UserDataMgr
    for (const kind of Object.keys(loudest) as Kind[]) {
      // Storage holds the scaled volume, the row a share of the maximum: with a maximum of 0.5, a
      // stored 0.25 shows as 50%, and slide multiplies back when it writes.
      this[kind].show(settingData[`${kind}Volume`] / loudest[kind], settingData[`${kind}On`])
    }
  }

  private flip(kind: Kind): void {
    // The row hands over 0 or 1 through the callback at once, so the value is stored before draw
    // reads it.
    this[kind].flip(on => {
      UserDataMgr.settingData[`${kind}On`] = on
    })
    this.draw()
  }

  private slide(kind: Kind): void {
    UserDataMgr.settingData[`${kind}On`] = 1
    UserDataMgr.settingData[`${kind}Volume`] = this[kind].slider.value * loudest[kind]
    this.draw()
  }

  onMusicSwitchClick(): void {
    this.flip('music')
  }

  onEffectSwitchClick(): void {
    this.flip('effect')
  }

  onDubSwitchClick(): void {
    this.flip('dub')
  }

  onMusicSlide(): void {
    this.slide('music')
  }

  onEffectSlide(): void {
    this.slide('effect')
  }

  ondubSlide(): void {
    this.slide('dub')
  }
}
