/*
 * Shows the moves of a god, with a tab for each. show makes the tabs from the animations listed
 * for the skin; the chosen tab comes back through 'onTabChanged' to play, which loads the clip and
 * lets describe show or hide the spell's text. Tabs of spells share one value and are told apart
 * by params, which holds the spell's id.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import type { TabData, TabGroup } from '#ui/controls/choices/TabGroup'
import { addNoFlag } from '#ui/prefabs/widgetFactories'
import { LivingSkin } from '#ui/runtime/LivingArt'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { SpellDesc } from './SpellDesc'

enum HeroAnimateType {
  Start = 1,
  Atk,
  Hurt,
  Spell,
}
const clips: Partial<Record<HeroAnimateType, string>> = {
  [HeroAnimateType.Start]: 'start',
  [HeroAnimateType.Atk]: 'attack',
  [HeroAnimateType.Hurt]: 'hurt',
}

/** How a god moves in battle. */
export class HeroAnimateWin extends BaseWindow {
  override isBlur = true
  override updateCurrency = false
  override openingSound = ''
  titleLabel!: Label
  tabGroup!: TabGroup
  skinImg!: RuntimeImg
  spineComp!: RuntimeSpine
  /** Of the skill that is shown. */
  spellDesc!: SpellDesc
  private _heroId = 0

  /** Unless told otherwise, in the skin that he wears. */
  override show(heroId: number, skinId = UserDataMgr.heroData.getHeroSkinId(heroId)): void {
    super.show()
    this._heroId = heroId
    this.titleLabel.text = StringUtils.Format(words_ch.heroanimate_title, HeroDataMgr.getHeroCard(heroId)?.Name ?? '')
    // Listening begins before init, so that a tab chosen while the tabs are being set up reaches
    // play as well.
    this.tabGroup.node.on('onTabChanged', this.play, this)
    const moves = HeroDataMgr.getSkinAnimate(skinId)
    // Without a list of moves there is nothing to choose, so a notice is shown and neither picture
    // nor tabs are set up.
    if (!moves) {
      addNoFlag(words_ch.guildListEmpty, this.node)
      return
    }
    this.skinImg.loadGameHeroSkin(skinId)
    new LivingSkin().show(this.skinImg.node, HeroDataMgr.getHeroSkinData(skinId))
    const { Start, Atk, Hurt, Spell } = HeroAnimateType
    const tabs: TabData[] = []
    if (moves.born) tabs.push({ label: words_ch.heroanimate_1, value: Start })
    if (moves.atk) tabs.push({ label: words_ch.heroanimate_2, value: Atk })
    if (moves.hurt) tabs.push({ label: words_ch.heroanimate_3, value: Hurt })
    for (const id of moves.spellIds ?? []) {
      tabs.push({ label: SpellDataMgr.getSpellPromptData(id)?.Name ?? '', value: Spell, params: id })
    }
    this.tabGroup.init(tabs)
  }

  private play(kind: HeroAnimateType, spellId?: unknown): void {
    // Tabs other than those of spells have no params; their id becomes 0, and the text is hidden
    // if no prompt is found for that.
    this.describe(Number(spellId ?? 0))
    // Spell has no entry in clips, so its clip is named after the id: spell 101 gives 'spell_101'.
    const clip = clips[kind] ?? `spell_${spellId}`
    this.spineComp.loadAndPlay(`battle/hero/${this._heroId}/${clip}`, 'animation', true)
  }

  /** The text stands on the lower edge. */
  private describe(spellId: number): void {
    const prompt = SpellDataMgr.getSpellPromptData(spellId)
    const { spellDesc } = this
    spellDesc.node.active = !!prompt
    if (!prompt) return
    spellDesc.spell = { spellName: prompt.Name, desc: prompt.Desc ?? '' }
    // The height is read after the new text is set, because it depends on it. A text 100 high puts
    // the node at -156.
    spellDesc.node.y = spellDesc.textHeight - 256
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/heroAnimateWin': Parameters<HeroAnimateWin['show']>
  }
}
