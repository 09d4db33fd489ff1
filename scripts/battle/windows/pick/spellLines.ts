import { SpellDataMgr } from '#common/tables/SpellDataMgr'

/** Each skill of a hero on lines of its own: its name, then what it does. With the hidden ones they stand closer. */
export function spellLines(spellIds: readonly number[] = [], withHidden = false): string {
  return spellIds
    .flatMap(id => {
      const prompt = SpellDataMgr.getSpellPromptData(id)
      if (!prompt || (!withHidden && SpellDataMgr.getSpellData(id)?.IsHide)) return []
      return `<color=#E0BF84>${prompt.Name}：</color><color=#E9F2FD>${prompt.Desc ?? ''}</color>\n${withHidden ? '' : '<br/>'}`
    })
    .join('')
}
