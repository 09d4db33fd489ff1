/*
 * Shows one hero with picture, attributes, life, attack and skills, and lets the player pick him
 * when an arena type is given. show stores the hero and arena ids, fills the labels from the
 * tables and lets a passed record override the numbers. confirmClick later sends the stored ids,
 * so it depends on a preceding show.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, type gamedef } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { HERO } = cmsg.CNotifyArenaSelectData.SelectType

/** A hero whose values differ from those of the tables. */
export type HeroRecord = { base_data: Partial<NonNullable<gamedef.OGExpelMapHero['base_data']>> | null }

/** A hero seen large, with his values and skills; in the arena he is picked here. */
export class HeroInfoWin extends BaseWindow {
  override hideBanner = true
  override isBlur = true
  heroName!: Label
  heroImg!: RuntimeImg
  spellDesc!: RichText
  stengthBg!: Sprite
  speedBg!: Sprite
  intellectBg!: Sprite
  stengthLabel!: NumLabel
  speedLabel!: NumLabel
  intellectLabel!: NumLabel
  force!: Sprite
  atkLabel!: Label
  hpLabel!: Label
  btnNode!: Node
  /** What he says when he begins; it stands where a button would. */
  line!: Label
  private _heroId = 0
  private _arenaType = 0

  /**
   * An arenaType of 0 means plain viewing without the pick button. The record needs to hold only
   * the values that differ.
   */
  override show(heroId: number, arenaType = 0, record: HeroRecord | null = null): void {
    super.show()
    TipsMgr.hideTip()
    this._heroId = heroId
    this._arenaType = arenaType
    this.btnNode.active = arenaType > 0
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (!hero) return
    const said = HeroDataMgr.getStartDubBySkinId(UserDataMgr.heroData.getDubHeroId(heroId))?.line
    // Button and spoken line share one place, so the line stays empty while the button is active.
    this.line.text = said && !this.btnNode.active ? `“${said}”` : ''
    this.heroName.text = hero.Name
    this.force.picture = `base/baseui/force_${hero.Force}`
    this.heroImg.loadByHeroId(heroId, true, 'hero_big/')
    const { stengthBg, stengthLabel, speedBg, speedLabel, intellectBg, intellectLabel } = this
    const own = record?.base_data
    showStats(hero, [stengthBg, stengthLabel], [speedBg, speedLabel], [intellectBg, intellectLabel], own)
    // Only a null or missing value falls back to the table: a recorded hp of 0 is shown as 0.
    // Number makes both sources plain numbers before formatting.
    this.hpLabel.text = StringUtils.Format(words_ch.herodetail_hp, Number(own?.hp ?? hero.Hp))
    this.atkLabel.text = StringUtils.Format(words_ch.herodetail_atk, Number(own?.atk ?? hero.Atk))
    // Skills without a prompt and hidden ones come back as empty text, so joining them leaves no
    // gap.
    this.spellDesc.text = (hero.SpellIds ?? []).map(describe).join('')
  }

  confirmClick(): void {
    WebSocketMgr.instance.ReqArenaSelect(this._heroId, HERO, this._arenaType)
    // Closes at once, without waiting for the server's answer.
    this.onClose()
  }
}

function describe(spellId: number): string {
  const prompt = SpellDataMgr.getSpellPromptData(spellId)
  if (!prompt || SpellDataMgr.getSpellData(spellId)?.IsHide) return ''
  return StringUtils.Format(words_ch.heroinfo_spell_desc, prompt.Name, prompt.Desc ?? '')
}

/**
 * Ties the prefab path to the parameters of show, so that a change there reaches the typed window
 * arguments by itself.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/heroInfo': Parameters<HeroInfoWin['show']>
  }
}
