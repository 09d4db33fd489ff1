/*
 * Describes six battle options as a table of label, reader and writer. Values are read afresh at
 * each isOn call, and set writes straight to the local store or to settingData, so the table keeps
 * no state.
 */
import { LocalDataMgr } from '#common/LocalDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'

interface BattleOption {
  text: string
  isOn(): boolean
  set(on: boolean): void
}

/** What a player may tick for his battles. */
export const battleOptions = {
  skipJinzhi: {
    text: '没有禁止牌时自动跳过操作',
    isOn: () => !GameCore.disableAutoSkip,
    // Reversed, because the stored key disables: a tick stores 0, and no tick stores 1.
    set: on => LocalDataMgr.setStrogeValueByKey(LocalDataMgr.disableAutoSkipJInzhi, on ? 0 : 1),
  },
  heroAnimate: {
    text: '关闭牌局内神灵动画展示',
    isOn: () => GameCore.disableHeroAnimate,
    set: on => LocalDataMgr.setStrogeValueByKey(LocalDataMgr.disableHeroAnimate, on ? 1 : 0),
  },
  openSpellView: {
    text: '1v1展示双方技能提示板',
    isOn: () => UserDataMgr.settingData.openSpellView > 0,
    // Stored as a number that counts as on above 0, unlike the plain booleans of allowSpectate and
    // operatePrompt.
    set: on => {
      UserDataMgr.settingData.openSpellView = on ? 1 : 0
    },
  },
  openMainAttriView: {
    text: '1v1展示连击和主属性',
    isOn: () => UserDataMgr.settingData.openMainAttriView > 0,
    set: on => {
      UserDataMgr.settingData.openMainAttriView = on ? 1 : 0
    },
  },
  allowSpectate: {
    text: '允许旁观我的手牌',
    isOn: () => UserDataMgr.settingData.allowSpectate,
    set: on => {
      UserDataMgr.settingData.allowSpectate = on
    },
  },
  operatePrompt: {
    text: '1v1出牌提示',
    isOn: () => UserDataMgr.settingData.enableOperatePrompt,
    set: on => {
      UserDataMgr.settingData.enableOperatePrompt = on
    },
  },
} satisfies Record<string, BattleOption>

/**
 * satisfies checks the entries without widening the keys, so this is the union of the six names
 * and not string.
 */
export type BattleOptionName = keyof typeof battleOptions
