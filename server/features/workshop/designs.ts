import { noCondition, partSentence } from '#common/designedSkills/skillSentence'
import { client, cmsg, gamedef } from '#schema/messages'
import type { DeepReadonly } from '#server/accounts/Account'
import { learn } from '#server/battle/spells/designed/learn'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { perServer } from '#server/perServer'
import { oneLine } from '#server/sanitized'
import { row } from '#server/tables'
import { activityOf } from './activity'
import { partRow } from './partRow'

type DesignInfo = gamedef.UserWorkshopHeroDesignInfo

interface Design {
  activity: number
  info: gamedef.WorkshopHeroInfo
  spells: gamedef.UserWorkshopHeroDesignInfo.Spell[]
}

/** An approved design, on which everybody may vote. */
export type Published = DeepReadonly<Design>

interface Workshop {
  /** By number. */
  designs: Record<number, Design>
  /** Designs that wait for their review, and until when. */
  waiting: { user_id: number; hero_id: number; until: number }[]
}

declare module '#server/accounts/Account' {
  interface World {
    workshop: Workshop
  }
}

/** Numbers of spells from here on belong to designs. */
const firstSpell = 50_000_000
const spellsEach = 10

/** The whole sentence of a skill. */
function sentenceOf({ event, condition, action, child_action }: client.WorkShopECAData): string {
  const parts = [event, condition, action, child_action].filter(part => part !== null)
  const told = parts.map(part => {
    const found = partRow(part.ecaType, part.optionId)
    if (!found || part.optionId === noCondition) return ''
    return partSentence(found, part, id => row('workshop', 'parameter', 'Id', id))
  })
  return told.join('')
}

/** What battles and players know of the skills of a design. */
const known = perServer(() => new Map<number, gamedef.WorkshopHeroInfo.Spell[]>())

export function learnSkills(server: GameServer, { info, spells }: Published): gamedef.WorkshopHeroInfo.Spell[] {
  let learnt = known(server).get(info.design_id)
  if (!learnt) {
    learnt = spells.map(({ name, intro, client_spell_type: type, eca_data }, i) => {
      const rule = client.WorkShopECAData.decode(eca_data)
      return Object.assign(learn(info.spell_ids[i]!, name, sentenceOf(rule), { type, rule }), { intro: oneLine(intro) })
    })
    known(server).set(info.design_id, learnt)
  }
  return learnt
}

export const designsOf = (server: GameServer): Published[] => {
  const { Id } = activityOf(server)
  return Object.values(server.store.world.workshop.designs).filter(({ activity }) => activity === Id)
}

/** Whoever sees the designs, or fights against them, learns their skills with them. */
export const listOf = (server: GameServer): gamedef.WorkshopHeroInfo[] =>
  designsOf(server).map(design => new gamedef.WorkshopHeroInfo({ ...design.info, spells: learnSkills(server, design) }))

export const showDesigns = (player: Player): void =>
  player.show(cmsg.CRespWorkshopHeroList, { hero_infos: listOf(player.server) })

/** The design can be voted on and tried from now on. */
export function publish(server: GameServer, user_id: number, { hero_base_data, spells }: DesignInfo, score = 0): void {
  const design_id = 1 + Math.max(0, ...Object.keys(server.store.world.workshop.designs).map(Number))
  const spell_ids = spells.map((_, i) => firstSpell + design_id * spellsEach + i)
  const info = new gamedef.WorkshopHeroInfo({ design_id, user_id, score, hero_base_data, spell_ids })
  server.store.touch('workshop', 'designs')[design_id] = { activity: activityOf(server).Id, info, spells }
}
