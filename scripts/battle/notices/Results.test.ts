/*
 * Sends notices to Results in a started battle and reads from a recording table what the player
 * would have been shown. table() joins the battle, that table and the helpers that strip markup,
 * finish the plays of blows and step the loop. A blow shows its effects once its play is finished,
 * so hit() does that at once. Attacks and the player's own duel are looked at after a second of
 * steps.
 */
import { expect, test } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { finish } from '#common/HandlerData'
import { loop } from '#engine'
import { gameconf, type Init, logicmsg } from '#schema/messages'
import { modes, startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { Results } from './Results'

const { DRTWin, DRTLose, DRTDraw } = gameconf.DuelResultType
/** Loses life for an effect on others. */
const anger = 100007
/** The card of a ban. */
const ban = 9

async function table(options?: Parameters<typeof startBattle>[0]) {
  const battle = await startBattle(options)
  const shown = new ShownTable()
  const results = new Results(shown.table)
  // Seats are numbered from 1, two of them unless the options say otherwise.
  for (const { id } of Array.from({ length: options?.seats ?? 2 }, (_, i) => ({ id: i + 1 }))) battle.seatCard(id)
  const plain = (text: unknown) => String(text).replace(/<[^>]*>/g, '')
  return {
    ...battle,
    shown,
    results,
    prompts: () => shown.prompts.map(plain),
    /** Each line, and what brought it about. */
    lines: (name: string) =>
      shown.named(name).map(args => plain(args.filter(arg => typeof arg === 'string').join('|'))),
    hit(notice: Init<logicmsg.CNotifyUpdateHp>): void {
      // Role 1 hits role 2 unless the notice says otherwise.
      results.onUpdateHp(new logicmsg.CNotifyUpdateHp({ role_id: 2, src_role_id: 1, ...notice }))
      // The sixth argument of playSpellAnimate is the callback that shows the hurt; finishing it
      // runs that part. The splice empties the list, so a second hit does not play the first
      // again.
      for (const use of shown.uses.splice(0)) finish(use[5] ?? null)
    },
    wait(seconds: number): void {
      // Sixty steps of the loop count as one second.
      for (let i = 0; i < seconds * 60; i++) loop.step()
    },
  }
}

// The bar parts the text from its cause, so a bar at the end means an empty cause. In the fourth
// row role 2 casts anger and loses life to it himself: the record tells it, but no hurt is played.
// The last row gains life without an effect.
test.each([
  [{ cur_hp: 5, change_hp: -3, damage_type: 1 }, '受到3物理伤害，当前生命值为5|', ['playHurt']],
  [{ cur_hp: 5, change_hp: -3, damage_type: 2, spell_id: anger }, '受到3法术伤害，当前生命值为5|愤怒', ['playHurt']],
  [{ cur_hp: 5, change_hp: -3 }, '失去3生命值，当前生命值为5', ['playHurt']],
  [{ cur_hp: 5, change_hp: -3, spell_caster_id: 2, spell_id: anger }, '失去3生命值，当前生命值为5|愤怒', []],
  [{ cur_hp: 9, change_hp: 2 }, '生命值+2，当前生命值为9', ['playHpAdd']],
  [{ cur_hp: 9, change_hp: 2, spell_id: SpellIds.HUANGJINPINGGUO_UNDEAD }, '生命值+2，当前生命值为9', []],
])('of %j the record says %s', async (notice, text, effects) => {
  const { hit, lines, role, shown } = await table()
  hit(notice)
  expect(role(2).hp).toBe(notice.cur_hp)
  expect(lines('addRecordUpdateHp')[0]).toContain(text)
  expect(['playHurt', 'playHpAdd'].filter(name => shown.named(name).length > 0)).toEqual(effects)
})

// Both avengers carry the same buff. Hit points left over are what marks the fall as the end of
// his time.
test.each([
  [0, / 战败！$/],
  [9, / 战败！【复仇】期限已到$/],
])('an avenger who falls with %i hit points reads whether his time was up', async (hp, told) => {
  const { buff, prompts, results, role } = await table({ mode: modes.identity, seats: 5 })
  buff(SpellIds.BUFF_REVENGE, { role_id: 2 })
  role(2).hp = hp
  results.onNotifyDead(new logicmsg.CNotifyDead({ role_id: 2 }))
  expect(prompts()).toEqual([expect.stringMatching(told)])
})

test('whoever falls reads what he fell to', async () => {
  const { hit, prompts, results, role } = await table()
  // A plain attack gives no cause of its own in the record, so the name in the prompt comes from
  // what was kept for the fall.
  hit({ role_id: 1, src_role_id: 2, cur_hp: 0, change_hp: -1, damage_type: 1, spell_id: SpellIds.ATTACK })
  results.onNotifyDead(new logicmsg.CNotifyDead({ role_id: 1 }))
  expect(prompts().at(-1)).toBe(`${role(1).heroNameDesc} 战败！败于${role(2).heroNameDesc}的【进攻】`)
})

test('whoever surrenders did not fall to the last blow, and everybody reads so', async () => {
  const { hit, prompts, results, role } = await table()
  // Role 1 has a known blow by now, which the surrender must outrank. Role 2 is not the player,
  // yet his surrender is told as well.
  hit({ role_id: 1, cur_hp: 3, change_hp: -1, damage_type: 1, spell_id: SpellIds.ATTACK })
  for (const role_id of [1, 2]) {
    results.onNotifySurrender(new logicmsg.CNotifySurrender({ role_id }))
    results.onNotifyDead(new logicmsg.CNotifyDead({ role_id }))
    expect(prompts().at(-1)).toBe(`${role(role_id).heroNameDesc} 战败！已投降`)
  }
})

test('a card that was played as another one is told by its new name', async () => {
  const { deal, hit, lines } = await table()
  // The card stays a ban while the notice names another spell, so the two disagree and the spell's
  // name has to win.
  const card_id = deal(ban, { role: 1 }).id
  hit({ cur_hp: 5, change_hp: -1, damage_type: 1, spell_id: anger, card_id })
  expect(lines('addRecordUpdateHp')[0]).toMatch(/愤怒$/)
})

// The first entry decides: a loss of 2 against 3 is told as 3 beating 2.
test.each([
  [[2, 3], DRTDraw, [2, '平局', 3]],
  [[2, 3], DRTWin, [2, '击败了', 3]],
  [[2, 3], DRTLose, [3, '击败了', 2]],
])('a duel of others, %j with result %i, is told in one line', async ([a, b], result, [first, how, second]) => {
  const { prompts, results, role, shown } = await table({ mode: modes.boss, seats: 3 })
  // The second entry has no result, since only the first one's is read in a duel of others.
  const data = [
    { groupId: 4, roleId: a, result },
    { groupId: 4, roleId: b },
  ]
  results.onShowResult(new logicmsg.CNotifyDuelResult({ data }))
  const nameOf = (id: number) => role(id).heroNameDesc
  expect(prompts()).toEqual([`对决结果：${nameOf(Number(first))} ${how} ${nameOf(Number(second))}`])
  expect(shown.named('playMyDuelResult')).toEqual([])
})

test('whoever of a duel the player is, he sees how it went for him', async () => {
  const { results, self, shown, wait } = await table()
  // The player stands second here, so the result must come from his own entry and not from the
  // first.
  const data = [
    { groupId: 1, roleId: 2, result: DRTWin },
    { groupId: 1, roleId: 1, result: DRTLose },
  ]
  results.onShowResult(new logicmsg.CNotifyDuelResult({ data }))
  wait(1)
  expect([self.duelResult, self.duelTargetId, shown.prompts]).toEqual([DRTLose, 2, []])
  expect(shown.named('playMyDuelResult')).toEqual([[DRTLose, expect.any(Function)]])
})

// The player is role 1. His own attack ends with 1 or 2 and one on him with 3 or 4, while one
// between others ends with 0 and a text in place of the banner.
test.each([
  [1, 2, true, 1],
  [1, 2, false, 2],
  [2, 1, false, 3],
  [2, 1, true, 4],
  [2, 3, true, 0, '2 进攻成功'],
  [2, 3, false, 0, '3 防守成功'],
])('an attack of %i on %i, won: %s, ends with banner %i', async (attacker, target, is_win, banner, told = '') => {
  const { lines, results, role, shown, wait } = await table({ mode: modes.boss, seats: 3 })
  // The first character of the expected text is a role id and gives way to that role's name; an
  // empty text stays empty.
  const verdict = told && role(Number(told[0])).heroNameDesc + told.slice(1)
  results.onNotifyPkResult(new logicmsg.CNotifyUpdatePKResultData({ role_id: attacker, dest_role_id: target, is_win }))
  wait(1)
  const verdicts = shown.named('playPKResult')
  expect(verdicts).toEqual([[banner, expect.any(Function), null, expect.any(String), expect.any(Number)]])
  expect(String(verdicts[0]![3]).replace(/<[^>]*>/g, '')).toBe(verdict)
  // The parry is played just for attacks that were held.
  expect(shown.named('playParry').length).toBe(Number(!is_win))
  // Only the player's own combo is explained to him.
  expect(shown.named('updateComboView').length).toBe(Number(banner === 1))
  expect(lines('addRecord').filter(line => line.includes('进入连击状态')).length).toBe(Number(is_win))
  // Among the lines of the attacker, too, it stands what became of his attack.
  expect(shown.named('addRecord').some(([role, , , other]) => role === attacker || other === attacker)).toBe(true)
})
