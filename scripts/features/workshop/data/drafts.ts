/*
 * Keeps unfinished designs in the device's storage, one entry for each hero, as base64 text of the
 * encoded record.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { gamedef } from '#schema/messages'

// What a designer has not submitted yet stays on the device, per player.

const keyOf = (heroId: number) => `workshop_design_${heroId}_`

export function writeDraft(heroId: number, record: gamedef.UserWorkshopHeroDesignInfo): void {
  // `btoa` takes only characters up to 255, so each byte becomes one character first; `readDraft`
  // goes the same way back.
  const bytes = gamedef.UserWorkshopHeroDesignInfo.encode(record)
  LocalDataMgr.setStrogeValueByKey(keyOf(heroId), btoa(String.fromCharCode(...bytes)), true)
}

/**
 * Null when nothing is stored or the text cannot be decoded, so the caller can fall back on the
 * server's record.
 */
export function readDraft(heroId: number): gamedef.UserWorkshopHeroDesignInfo | null {
  const text = LocalDataMgr.getStrogeValueByKey(keyOf(heroId), true)
  if (!text) return null
  try {
    return gamedef.UserWorkshopHeroDesignInfo.decode(Uint8Array.from(atob(text), char => char.charCodeAt(0)))
  } catch (error) {
    console.warn('A draft cannot be read', error)
    return null
  }
}

export function dropDraft(heroId: number): void {
  LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.getKey(keyOf(heroId), true))
}
