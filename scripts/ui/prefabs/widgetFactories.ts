/*
 * Gives the shared widgets' prefabs a function each, so that callers need not know the paths.
 * Every create function goes through createPrefabNode, which looks a prefab up but does not load
 * it; whoever calls too early gets null and has to cope with it. Filling the new node and adding
 * it to a parent is left to the caller. Only addNoFlag does both itself.
 */
import { Label, type Node } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

// New nodes of the shared widgets' prefabs; null while a prefab is not loaded.

export function createRuntimeImg(): Node | null {
  return createPrefabNode('prefabs/common/runtimeImg')
}
export function createItem(): Node | null {
  return createPrefabNode('prefabs/common/item')
}
export function createChestPreviewItemItem(): Node | null {
  return createPrefabNode('prefabs/common/chestPreviewItem')
}
export function createBuildcard(): Node | null {
  return createPrefabNode('prefabs/common/buildcardview')
}
export function createPubcard(): Node | null {
  return createPrefabNode('prefabs/common/pubcardview')
}
export function createCard(): Node | null {
  return createPrefabNode('prefabs/game/card')
}
export function createHeroCard(): Node | null {
  return createPrefabNode('prefabs/game/hero')
}
export function createHeroItem(): Node | null {
  return createPrefabNode('prefabs/common/heroItem')
}
export function createHeroSpiritItem(): Node | null {
  return createPrefabNode('adventure/prefabs/herospirit/heroSpiritItem')
}
export function createHeroSpiritSkillItem(): Node | null {
  return createPrefabNode('adventure/prefabs/herospirit/heroSpiritSkillsItem')
}
export function createHeroUpgradeItem(): Node | null {
  return createPrefabNode('adventure/prefabs/herospirit/heroUpgradeItem')
}
export function createUserHead(): Node | null {
  return createPrefabNode('prefabs/common/userHead')
}
/**
 * The same prefab as in createFocusSpine, but handed out as a node.
 */
export function createSpineNode(): Node | null {
  return createPrefabNode('prefabs/common/runtimespine')
}
export function createFocusSpine(): RuntimeSpine | null {
  // Hands out the component instead of the node, which is still reached through it. A missing
  // prefab passes through as null.
  return createSpineNode()?.need(RuntimeSpine) ?? null
}
export function createHeroSkin(): Node | null {
  return createPrefabNode('prefabs/common/heroSkin')
}
export function createCountdownLabel(): Node | null {
  return createPrefabNode('prefabs/win/illustratedbook/countdownLabel')
}
export function createAttributeLabel(): Node | null {
  return createPrefabNode('prefabs/win/illustratedbook/attrilabel')
}
export function createQuestRewardItem(): Node | null {
  return createPrefabNode('prefabs/common/rewardItem')
}
export function createSocialUserInfoItem(): Node | null {
  return createPrefabNode('prefabs/win/social/pc/socialitemPC')
}
export function createInviteView(): Node | null {
  return createPrefabNode('prefabs/win/ladder/ladderInvateComp')
}
export function createEmojiSpineNode(): Node | null {
  return createPrefabNode('prefabs/win/social/dynamicEmoji')
}

/** The mark of an empty list. */
export function addNoFlag(text: string, parent: Node): Node | null {
  const flag = createPrefabNode('prefabs/common/noFlag')
  // The parent stays untouched when the prefab is not there.
  if (!flag) return null
  const label = flag.getDeep(Label)
  // Label and size component are both optional: a flag that lacks one is still added.
  if (label) label.text = text
  flag.getDeep(LabelSizeChangeComponent)?.setFont()
  parent.addChild(flag)
  // Each call adds another flag, so the caller needs this node to take it away once the list
  // fills.
  return flag
}
