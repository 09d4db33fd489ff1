/*
 * Keeps the player's preferences in memory, backed by local storage or by the server. Sound and
 * view settings share one path: the setter calls change, which stores the value and then applies
 * it. Hints and background are stored per player and announced by events of their own. Permission
 * for spectators is never stored here; it is sent to the server, whose updates overwrite it.
 * initData has to run again when the player changes, since it alone reads what is stored per
 * player.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'

/**
 * One setting stored for the whole device. The value starts as the default and is the current
 * value from then on; apply carries a change to whoever must act on it at once.
 */
interface SharedSetting {
  key: string
  value: number
  apply?: (value: number) => void
}

const updated = () => GameCore.emit(GameCore.UPDATE_SETTING)

/** What the player prefers. Volumes and views belong to the device, the rest to the player. */
export class GameSettingData {
  // Upper ends of the sliders
  static readonly musicMaxScale = 0.6
  static readonly effectMaxScale = 1
  static readonly dubMaxScale = 1

  /**
   * Only the music has to be told of a change, because it may be playing already. The other
   * entries are just stored and read through their getters.
   */
  private readonly audio = {
    musicVolume: {
      key: 'audio_music',
      value: GameSettingData.musicMaxScale,
      apply: (volume: number) => {
        AudioMgr.inst.musicVolume = volume
      },
    },
    musicOn: {
      key: 'audio_music_open',
      value: 1,
      apply: (on: number) => (on ? AudioMgr.inst.resume() : AudioMgr.inst.pause()),
    },
    effectVolume: { key: 'audio_effect', value: 0.7 },
    effectOn: { key: 'audio_effect_open', value: 1 },
    dubVolume: { key: 'audio_dub', value: 1 },
    dubOn: { key: 'audio_dub_open', value: 1 },
  } satisfies Record<string, SharedSetting>

  private readonly views = {
    spell: { key: LocalDataMgr.openSpellView, value: 1, apply: updated },
    mainAttri: { key: LocalDataMgr.openMainAttriView, value: 1, apply: updated },
  } satisfies Record<string, SharedSetting>

  /** Without a choice of the player, beginners have them. */
  private operatePrompt: boolean | null = false
  private bgId = 0
  private spectate = false

  /** Holds for whoever plays here, and before anybody does. */
  readDevice(): void {
    // Goes through change, so a stored value that differs from the current one also reaches
    // AudioMgr: a stored 0 for musicOn pauses the music. Where nothing is stored the current value
    // stays, which need not be the default on a second call.
    for (const setting of Object.values<SharedSetting>(this.audio)) {
      this.change(setting, this.stored(setting.key) ?? setting.value)
    }
    // Assigned directly, so loading neither writes back nor emits an update.
    for (const setting of Object.values<SharedSetting>(this.views)) {
      setting.value = this.stored(setting.key) ?? setting.value
    }
  }

  initData(): void {
    this.readDevice()
    const prompt = this.stored(LocalDataMgr.enableOperatePrompt, true)
    // Three states: null is undecided, 0 a refusal, anything above 0 consent.
    this.operatePrompt = prompt === null ? null : prompt > 0
    this.bgId = this.stored(LocalDataMgr.battleScene, true) ?? 0
  }

  /** 0 is a value. */
  private stored(key: string, perPlayer = false): number | null {
    // Empty text must be sorted out before the conversion, because Number turns it into 0, and 0
    // counts as a choice. Text that is no finite number is treated as if nothing were stored.
    const text = LocalDataMgr.getStrogeValueByKey(key, perPlayer)
    return text === '' || !Number.isFinite(Number(text)) ? null : Number(text)
  }

  saveValue(key: string, value: number | string): void {
    LocalDataMgr.setStrogeValueByKey(key, value)
  }

  private change(setting: SharedSetting, value: number): void {
    // An unchanged value costs no write and triggers no apply. The value is set before apply runs,
    // so listeners that read the getter already see the new one.
    if (value === setting.value) return
    setting.value = value
    this.saveValue(setting.key, value)
    setting.apply?.(value)
  }

  // Sound

  get musicVolume(): number {
    return this.audio.musicVolume.value
  }

  set musicVolume(volume: number) {
    this.change(this.audio.musicVolume, volume)
  }

  get musicOn(): number {
    return this.audio.musicOn.value
  }

  set musicOn(on: number) {
    this.change(this.audio.musicOn, on)
  }

  get effectVolume(): number {
    return this.audio.effectVolume.value
  }

  set effectVolume(volume: number) {
    this.change(this.audio.effectVolume, volume)
  }

  get effectOn(): number {
    return this.audio.effectOn.value
  }

  set effectOn(on: number) {
    this.change(this.audio.effectOn, on)
  }

  get dubVolume(): number {
    return this.audio.dubVolume.value
  }

  set dubVolume(volume: number) {
    this.change(this.audio.dubVolume, volume)
  }

  get dubOn(): number {
    return this.audio.dubOn.value
  }

  set dubOn(on: number) {
    this.change(this.audio.dubOn, on)
  }

  // Battles

  get openSpellView(): number {
    return this.views.spell.value
  }

  set openSpellView(open: number) {
    this.change(this.views.spell, open)
  }

  get openMainAttriView(): number {
    return this.views.mainAttri.value
  }

  set openMainAttriView(open: number) {
    this.change(this.views.mainAttri, open)
  }

  get enableOperatePrompt(): boolean {
    // Worked out on each read, so the hints end as soon as an undecided player outgrows the limit:
    // with a limit of 20, level 20 still has them and 21 does not. The ?? lets a stored refusal
    // stand, where || would pass over it.
    return this.operatePrompt ?? GameCore.myUserData.level <= GameCore.globalData.OperatePromptMaxLevel
  }

  set enableOperatePrompt(on: boolean) {
    this.operatePrompt = on
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.enableOperatePrompt, on ? 1 : 0, true)
    GameCore.emit(GameCore.UPDATE_SETTING_Operate)
  }

  /** 0 leaves the choice to the mode. */
  get modeBgId(): number {
    return this.bgId
  }

  set modeBgId(id: number) {
    // An id that the table does not have becomes 0 before the comparison. After 21, an unknown 5
    // therefore emits 0, and a second unknown id emits nothing.
    const known = ModeDataMgr.mode_battle_bg.some(bg => bg.id === id) ? id : 0
    const changed = known !== this.bgId
    this.bgId = known
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.battleScene, known, true)
    if (changed) GameCore.emit(GameCore.CHANGE_BG, known)
  }

  /** The server keeps this one and answers with what holds. */
  get allowSpectate(): boolean {
    return this.spectate
  }

  set allowSpectate(allowed: boolean) {
    if (allowed === this.spectate) return
    // Shown at once, before the server has agreed; takeBack undoes it if the answer carries an
    // error.
    this.spectate = allowed
    const takeBack = ({ error_code }: cmsg.CRespChangeSetting) => {
      // If the value has moved on since the request, by the player or by an update, a late refusal
      // must not overturn it.
      if (!error_code || this.spectate !== allowed) return
      this.spectate = !allowed
      updated()
    }
    const socket = WebSocketMgr.instance
    // The mark is a bit mask that names the changed field, hence the shift.
    socket.ReqChangeSetting(1 << cmsg.CReqChangeSetting.Mark.MARK_IS_HAND_CARD_SPECTATE_ALLOWED, allowed)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPCHANGESETTING, takeBack, this)
  }

  updateSetting({ setting }: cmsg.CNotifyUpdateSetting): void {
    // An update without the field means not allowed.
    this.spectate = setting?.is_hand_card_spectate_allowed ?? false
    updated()
  }

  clear(): void {
    // Set to false and not null, so the getter no longer needs the level of a player until
    // initData reads the next choice.
    this.operatePrompt = false
  }

  /** Somebody else logged in on this device. */
  forgetPlayer(): void {
    this.spectate = false
  }
}
