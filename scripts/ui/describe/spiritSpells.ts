import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'

/** Pictures stand in the middle of their line, and none is higher than it. */
export const centred = (text: string) => text.replace(/,? offset=-?\d+,-?\d+/g, '').replaceAll('height=40', 'height=24')

/** What a spell does at one of its steps, or how an upgrade from another step changes it. */
export function describeStep(spellId: number, formerId = spellId): string {
  const valuesOf = (id: number) => HeroSpiritDataMgr.getSpiritSpellData(id)?.param
  const values =
    spellId === formerId
      ? StringUtils.mergeStringArrays(valuesOf(spellId))
      : StringUtils.mergeStringArrays(valuesOf(formerId), valuesOf(spellId))
  const text = HeroSpiritDataMgr.getSpiritSpellPrompt(spellId)?.templeDesc
  return centred(StringUtils.fiterNull(StringUtils.Format(text, values)))
}

const small = (words: string) => `<size=17><color=#8694B6>${words}</color></size>`

/** The name of a spell, and in small letters what belongs to it. */
export function spellTitle(spellId: number, format: string, ...levels: number[]): string {
  const { Name = '', LevelReq = 0 } = HeroSpiritDataMgr.getSpiritSpellData(spellId) ?? {}
  return `<b>${Name}</b> ${small(centred(StringUtils.Format(format, levels.length ? levels : [LevelReq])))}`
}

/** A line for a tip. */
export function spellLine(spellId: number): string {
  const { LevelReq = 0 } = HeroSpiritDataMgr.getSpiritSpellData(spellId) ?? {}
  const name = HeroSpiritDataMgr.getSpiritSpellPrompt(spellId)?.Name ?? ''
  const level = StringUtils.Format(words_ch.herospirit_title, LevelReq)
  return StringUtils.Format(words_ch.spell_desc, name, describeStep(spellId) + level)
}
