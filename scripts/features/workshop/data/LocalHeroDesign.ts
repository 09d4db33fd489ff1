import { needsEvent } from '#common/designedSkills/designedSpell'
import { noCondition } from '#common/designedSkills/skillSentence'
import { HeroSpellType } from '#common/GameEnum'
import { client, gameconf, gamedef } from '#schema/messages'

export interface LocalSpellDesign {
  name: string
  client_spell_type: HeroSpellType
  intro: string
  ecaData: client.WorkShopECAData
}

/** A god as his designer works on him. */
export interface LocalHeroDesign {
  hero_base_data: gamedef.WorkshopHeroBaseData
  spells: LocalSpellDesign[]
}

export const newDesign = (hero_id: number): LocalHeroDesign => ({
  hero_base_data: new gamedef.WorkshopHeroBaseData({ hero_id, main_stats: gameconf.HeroStatType.HSTStrength }),
  spells: [],
})

export const newSpell = (): LocalSpellDesign => ({
  name: '',
  client_spell_type: HeroSpellType.Active,
  intro: '',
  ecaData: new client.WorkShopECAData(),
})

export const isNoCondition = (part: client.WorkShopECAItemData | null) => part?.optionId === noCondition

/** Whether its designer has chosen anything yet. */
export const isBegun = ({ name, ecaData }: LocalSpellDesign) =>
  !!name || partsOf(ecaData).some(part => !isNoCondition(part))

/** The parts of a skill in the order of its sentence. */
export const partsOf = ({ event, condition, action, child_action }: client.WorkShopECAData) =>
  [event, condition, action, child_action].filter(part => !!part)

/** Every part is there, and every value chosen. */
export function isRuleComplete({ client_spell_type, ecaData }: LocalSpellDesign): boolean {
  if (needsEvent(client_spell_type) && !ecaData.event) return false
  if (!ecaData.condition || !ecaData.action) return false
  return partsOf(ecaData).every(part => part.params.every(param => param.value))
}

/** As the server keeps it. */
export const toRecord = ({ hero_base_data, spells }: LocalHeroDesign): gamedef.UserWorkshopHeroDesignInfo =>
  new gamedef.UserWorkshopHeroDesignInfo({
    hero_base_data,
    spells: spells.map(({ ecaData, ...spell }) => ({ ...spell, eca_data: client.WorkShopECAData.encode(ecaData) })),
  })

/** Skills beyond those of the record stay. */
export function takeRecord(design: LocalHeroDesign, record: gamedef.UserWorkshopHeroDesignInfo): void {
  if (record.hero_base_data) design.hero_base_data = new gamedef.WorkshopHeroBaseData(record.hero_base_data)
  record.spells.forEach(({ name, client_spell_type, intro, eca_data }, i) => {
    design.spells[i] ??= newSpell()
    Object.assign(design.spells[i], { name, client_spell_type, intro })
    if (eca_data.length) design.spells[i].ecaData = client.WorkShopECAData.decode(eca_data)
  })
}
