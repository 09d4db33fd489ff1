/*
 * Lists what one of three collections consists of, a line for each quality with the number owned
 * and the number that exists. `open` picks the kind, has `count` fill the lines, then fits the
 * ground to them and fades in. `count` can also be called alone, as UserInfoView does with fresh
 * data, and then refills the lines for the kind opened last.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { Component, type Label, type RichText, type Sprite, stopTweens } from '#engine'
import type { Detail } from '#features/profile/window/ProfilePage'
import { gameconf } from '#schema/messages'
import { fadeIn } from '#ui/motion/tweens'

const { HRTCommon, HRTSuperRare } = gameconf.HeroRarityType
const { HSQTCommon, HSQTOutOfPrint } = gameconf.HeroSkinQualityType
const { BCQTCommon, BCQTExclusive } = gameconf.BuildCardQualityType

/**
 * Both ends are included: range(1, 3) gives 1, 2, 3. The enums must number their qualities without
 * gaps for this to hit each of them.
 */
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)

/** What lies around the lines, with the title above them. */
const frameHeight = 72
const titleHeight = 28

/** What of each quality exists, and what somebody has of it. */
const kinds = {
  heroes: {
    title: words_ch.UserInfoView,
    names: 'rare_',
    qualities: range(HRTCommon, HRTSuperRare),
    // Indexed by quality; UserInfoView takes index 0 for the number on the counter.
    of: (detail: Detail) => detail.hero_collection,
    existing: (quality: number) => HeroDataMgr.getHeroCountByRare(quality),
  },
  skins: {
    title: words_ch.UserInfoView1,
    names: 'skin_quality_',
    qualities: range(HSQTCommon, HSQTOutOfPrint),
    of: (detail: Detail) => detail.skin_collection,
    existing: (quality: number) => HeroDataMgr.getSkinCountByQuality(quality),
  },
  buildCards: {
    title: words_ch.UserInfoView2,
    names: 'quality_',
    qualities: range(BCQTCommon, BCQTExclusive),
    of: (detail: Detail) => detail.build_card_collection,
    existing: (quality: number) => CardDataMgr.getCardCountByQuality(quality),
  },
}
export type CollectionKind = keyof typeof kinds

/** What the number of a collection consists of. */
export class CollectionTip extends Component {
  ground!: Sprite
  titleLabel!: Label
  lines!: RichText
  private kind: CollectionKind = 'heroes'

  open(detail: Detail, kind: CollectionKind, x: number): void {
    this.kind = kind
    this.titleLabel.text = kinds[kind].title
    this.count(detail)
    const { height } = this.lines.node
    this.ground.node.height = height + frameHeight
    this.titleLabel.node.y = height + frameHeight - titleHeight
    // A fade left over from the last opening would work against the new one.
    stopTweens(this.node)
    this.node.x = x
    this.node.active = true
    fadeIn(this.node)
  }

  /** Somebody may gain or lose some while it is open. */
  count(detail: Detail): void {
    const { names, qualities, of, existing } = kinds[this.kind]
    this.lines.text = qualities
      .map(quality => {
        const name = word(`${names}${quality}`) ?? ''
        // A quality without an entry counts as 0 owned.
        return StringUtils.Format(words_ch.collection_tip, name, of(detail)[quality] ?? 0, existing(quality))
      })
      .join('\n')
  }

  hide(): void {
    this.node.active = false
  }
}
