/*
 * Plays cards and spells through Uses over a recording table and checks what is read, shown and
 * heard. The recorded calls of the table and the voices caught by a spy are the results, not any
 * real sound or picture. Several tests send the same kind of notice from different seats, because
 * the prompt depends on whether the player, role 1, is concerned.
 */
import { expect, test, vi } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { Uses } from './Uses'

const [attack, defence, bow, destroy, ban] = [78, 79, 14, CardDataMgr.CUIHUI_TMPLID, 166]
/** Its skill. */
const armour = 100304
/** A skill that somebody chooses to use. */
const severance = 210062
/**
 * Drops the colour and style tags, so that the tests compare words only.
 */
const plain = (text: unknown) => String(text).replace(/<[^>]*>/g, '')

async function table() {
  const battle = await startBattle()
  const shown = new ShownTable()
  // The voice is silenced and its calls are kept; heard returns just the names, in their order.
  const voices = vi.spyOn(AudioMgr.inst, 'playDub').mockReturnValue()
  // Building cards and skills are shown only where a seat is found, so both roles need theirs.
  for (const id of [1, 2]) battle.seatCard(id)
  return { ...battle, shown, uses: new Uses(shown.table), heard: () => voices.mock.calls.map(([voice]) => voice) }
}

// After the template and the targets come the expected words, whether it is a building card, and
// whether its effect is heard at once.
test.each([
  ['a public card', attack, [2], /进攻/, false, true],
  ['equipment', bow, [1], /装备了/, true, false],
  ['a card that may still be stopped', destroy, [2], /摧毁/, false, false],
])('everybody hears and reads of %s', async (_, template, targets, text, isBuild, isHeardAtOnce) => {
  const { deal, heard, shown, uses } = await table()
  const card = deal(template)
  const cards = [{ id: card.id, template_id: template }]
  uses.onNotifyUseCard(
    new logicmsg.CNotifyUseCard({ src_role_id: 1, cards, targets: targets.map(target_id => ({ target_id })) }),
  )
  const [line] = shown.named('addRecordUseCard')
  // The text is the last argument of the record call.
  expect(plain(line!.at(-1))).toMatch(text)
  // Role 1 plays here, and the player gets no prompt for his own public card, only for a building
  // card. So one flag gives both counts: 1 and 1, or 0 and 0.
  expect([shown.prompts.length, shown.named('playBuildCard').length]).toEqual([Number(isBuild), Number(isBuild)])
  expect(shown.named('playDirectLine')).toMatchObject([[1, targets.map(target_id => ({ target_id }))]])
  expect(heard()).toContain(`card_${card.spellId}_1`)
  // The voice of the card itself comes in all three cases; that of the effect is missing for
  // equipment, which has its own sound, and for the card that waits.
  expect(heard().includes(`effect_card_${template}`)).toBe(isHeardAtOnce)
})

test('whoever is the target of a public card reads who played it', async () => {
  const { deal, shown, uses } = await table()
  const { id } = deal(destroy)
  const cards = [{ id, template_id: destroy }]
  // The opponent on the player, the player on the opponent, the opponent on himself: only the
  // first concerns the player without being his own, so one prompt remains.
  for (const [src_role_id, target_id] of [
    [2, 1],
    [1, 2],
    [2, 2],
  ] as const) {
    uses.onNotifyUseCard(new logicmsg.CNotifyUseCard({ src_role_id, cards, targets: [{ target_id }] }))
  }
  expect(shown.prompts.map(plain)).toEqual([expect.stringContaining('摧毁')])
})

test('whoever is spared by a card that stops another one reads who played it', async () => {
  const { deal, shown, uses } = await table()
  const use = (src_role_id: number, target_id: number, template_id: number, more = {}) => {
    const cards = [{ id: deal(template_id).id, template_id }]
    uses.onNotifyUseCard(new logicmsg.CNotifyUseCard({ src_role_id, cards, targets: [{ target_id }], ...more }))
  }
  // The order matters: the first use is remembered, and the second, which names a stopped card,
  // takes its target from there. The second card itself aims at role 2, so without that memory
  // role 1 would read nothing.
  use(2, 1, destroy)
  use(2, 2, ban, { target_card_data: { caster_id: 2, card_template_id: destroy } })
  expect(shown.prompts.map(plain)).toEqual([expect.stringContaining('摧毁'), expect.stringContaining('禁止')])
})

test('a card that is played as another one goes by its new name', async () => {
  const { deal, shown, uses } = await table()
  const card = deal(defence)
  const cards = [{ id: card.id, template_id: defence }]
  // The origin above 0 is what marks the card as converted; the name then comes from the spell and
  // not from the card that was dealt.
  const converted = { spell_id: SpellIds.CUIHUI, from_spell_id: SpellIds.TIANGANGZHANSHU }
  uses.onNotifyUseCard(
    new logicmsg.CNotifyUseCard({ src_role_id: 1, cards, targets: [{ target_id: 2 }], ...converted }),
  )
  const text = plain(shown.named('addRecordUseCard')[0]!.at(-1))
  expect([text.includes('摧毁'), text.includes('防守')]).toEqual([true, false])
})

test('what works by itself takes the place of no line that is read', async () => {
  const { shown, uses } = await table()
  // The spy is there for the third argument, the mark of a light line.
  const told = vi.spyOn(shown.table, 'prompt')
  for (const spell_id of [armour, severance])
    uses.onNotifyUseSpell(new logicmsg.CNotifyUseSpell({ src_role_id: 2, spell_id }))
  expect(told.mock.calls.map(([, , isLight]) => isLight)).toEqual([true, false])
})

test('what may still be stopped is heard when it acts', async () => {
  const { heard, uses } = await table()
  const { EFFECT } = logicmsg.CNotifyCardEffectResolveStep.Step
  const notice = { src_role_id: 1, targets: [{ target_id: 2 }] }
  // The attack stays silent at this step, since its effect was heard when it was played; the other
  // one is heard now.
  for (const card_template_id of [attack, destroy]) {
    uses.onCardEffectResolve(new logicmsg.CNotifyCardEffectResolveStep({ ...notice, step: EFFECT, card_template_id }))
  }
  // The same card without the step EFFECT adds no second voice.
  uses.onCardEffectResolve(new logicmsg.CNotifyCardEffectResolveStep({ ...notice, card_template_id: destroy }))
  expect(heard()).toEqual([`effect_card_${destroy}`])
})

test('a skill of his hero shows its name over him, another spell does not', async () => {
  const { self, shown, uses } = await table()
  // The first spell is the hero's own and appears over the seat; the one for discarding belongs to
  // no hero and leaves no trace there.
  const [own] = self.spellIds
  for (const spell_id of [own!, SpellIds.DISCARD])
    uses.onNotifyUseSpell(new logicmsg.CNotifyUseSpell({ src_role_id: 1, spell_id }))
  expect(shown.named('playSpell').map(([, spell]) => spell)).toEqual([self.getSpell(own!)])
})
