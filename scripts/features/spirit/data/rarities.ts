/*
 * Builds both orders of the rarity choices from one list of label and value pairs, so that they
 * cannot differ in content.
 */
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'

const { HeroSpiritRareTypeN, HeroSpiritRareTypeR, HeroSpiritRareTypeSR, HeroSpiritRareTypeSSR } =
  gameconf.HeroSpiritRareType

const all = { label: words_ch.all, value: 0 }
/**
 * Without the entry of value 0, so that turning the list round leaves that one in front.
 */
const rarities = [
  { label: words_ch.herospiritname_3, value: HeroSpiritRareTypeSSR },
  { label: words_ch.herospiritname_4, value: HeroSpiritRareTypeSR },
  { label: words_ch.herospiritname_5, value: HeroSpiritRareTypeR },
  { label: words_ch.herospiritname_6, value: HeroSpiritRareTypeN },
]

/** The rarest first. */
export const rarityTabs = [all, ...rarities]
/** The commonest first. */
export const rarityChoices = [all, ...rarities.toReversed()]
