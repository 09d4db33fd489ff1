import type { RoleData } from '#battle/state/roles/RoleData'
import { GameStyles } from '#common/GameStyles'
import { hex, label, type Node, node, sprite } from '#engine'
import { createHeroItem, createUserHead } from '#ui/prefabs/widgetFactories'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

/** One of those who won: his hero, and himself below. */
export function createCampNode(role: RoleData): Node {
  const card = node('winner', { w: 190, h: 264 })
  const hero = role.hero_id ? createHeroItem()?.need(HeroItemComp) : null
  if (hero) {
    hero.heroId = role.hero_id
    // A designed god has the shape of another, but his own values.
    if (role.maxHp) {
      hero.initHpAndAtk(role.maxHp, role.atkBase)
      hero.initAttribute(role.strengthBase, role.intellectBase, role.speedBase)
    }
    card.addChild(hero.node)
  } else {
    // Some win without ever having shown their hero.
    card.addChild(sprite('hidden', { picture: 'battle/hero/back', w: 190, h: 264 }).node)
  }
  const user = role.player
  const head = user && createUserHead()
  if (!user || !head) return card
  const view = head.need(UserHeadComp)
  view.avatar = user.avatar_data
  Object.assign(head, { scale: 0.7, y: -190 })
  card.addChild(head)
  const colour = hex(
    role.isSelf ? GameStyles.hex_text_nicknameself : GameStyles.colourText('hex_text_gender_', user.gender),
  )
  card.addChild(sprite('strip', { picture: 'kit/toast', w: 230, h: 38, y: -264 }).node)
  card.addChild(label('nickname', { text: user.nickname, size: 24, outline: 2, color: colour, y: -264 }).node)
  return card
}
