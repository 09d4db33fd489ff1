/*
 * Puts the two choices of the second battle before the player: which enemy card to take, and which
 * use to make of a card. Both build the spell from choice.lastSpellId, so a card must have been
 * chosen before.
 */
import { MultiSelectComp } from '#battle/hand/choices/MultiSelectComp'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuideScene } from './GuideScene'

const gap = 40

/** One of the enemy's cards: those that he holds lie face down. */
export function guideShowSelectCardWin(scene: GuideScene): void {
  const { table, choice, stepId } = scene
  const { CZTHand, CZTEquip } = gameconf.CardZoneType
  const { enemyHand, enemyEquipment } = table
  // The hand is passed as a bare count and the equipment with its ids. A zone without cards is
  // left out.
  const datas = [
    ...(enemyHand.length > 0 ? [{ zone_id: CZTHand, card_count: enemyHand.length }] : []),
    ...(enemyEquipment.length > 0 ? [{ zone_id: CZTEquip, cards: enemyEquipment.map(id => ({ id })) }] : []),
  ]
  const ask = new logicmsg.CAskChooseCard({ min_count: 1, max_count: 1, datas })
  WinMgr.openSelectCard(ask, SpellMaps.createSpell(choice.lastSpellId), stepId)
}

/** What the card that was chosen last can do. */
export function guideMultiSelect(scene: GuideScene): void {
  const { multiNode, step, stepId } = scene
  const spell = SpellMaps.createSpell(scene.choice.lastSpellId)
  const named = (text: string) => StringUtils.Format(text, spell.spellName)
  const labels = [
    named(words_ch.multioption_attri_add),
    named(words_ch.multioption_attri_reduce),
    words_ch.multioption_attri_recast,
  ]
  // The index of the label becomes the option's data, and 2 marks the recast. An option that
  // cannot be created is dropped, while the others keep their index.
  const options = labels.flatMap((label, data) => {
    const option = createPrefabNode('prefabs/game/multiSelectItem')?.need(MultiSelectComp)
    if (!option) return []
    option.setData({ spell, data, label, isRecast: data === 2 })
    return [option]
  })
  // Centres the row on 0. Three options of width 200 need 600 + 2 * 40 = 680, so x starts at -340
  // and the nodes stand at -240, 0 and 240.
  const width = options.reduce((sum, { node }) => sum + node.width, gap * (options.length - 1))
  let x = -width / 2
  for (const { node, data } of options) {
    node.x = x + node.width / 2
    x += node.width + gap
    multiNode.addChild(node)
    // A tap merely clears the targets and the options; the speed is raised by addSpeedAttri when
    // step 2018 ends.
    node.on('touch-end', () => {
      AudioMgr.inst.playClick()
      scene.choice.clearTargets()
      multiNode.destroyChildren()
    })
    // The guide points at a single option, the first if the step names none.
    if (data === (step?.multiSelectIndex ?? 0)) UserDataMgr.guideData.checkAndAddGuide(node, stepId)
  }
}
