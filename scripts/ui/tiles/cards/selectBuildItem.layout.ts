/*
 * Builds the row for a deck or a hero's record and hands its parts to the component that fills
 * them. The head stands at the left, the deck's name or the season's numbers beside it, and the
 * cards run from there to the right.
 */
import { label, type NodeProps, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SelectBuildItemComp } from './SelectBuildItemComp'

const size = { w: 1120, h: 152 }

/** Also lies bare on other windows. */
export function selectBuildItem(props: NodeProps = {}) {
  const ground = sprite('ground', { picture: 'kit/row', ...size })
  const selectedBorder = sprite('selected', { picture: 'kit/row_selected', ...size, active: false }).node
  const head = sprite('head', { w: 96, h: 96, x: -486, y: 14 }).node
  const heroName = label('heroName', { w: 150, size: 20, bold: true, align: 'center', fit: 'shrink', x: -486, y: -50 })
  const buildName = label('buildName', { w: 150, size: 20, color: color.gold, fit: 'shrink' })
  const buildNameNode = node('deck', { x: -330 }, buildName)
  const countLabel = label('count', { size: 22, bold: true, y: 22 })
  const winrateLabel = label('rate', { size: 22, bold: true, color: color.good, y: -22 })
  // Shares its place with the deck's name, so only one of the two may be active; the deck's is at
  // first.
  const seasonInfoNode = node('season', { x: -330, active: false }, countLabel, winrateLabel)
  const cards = node('cards', { x: -230 })
  const parts = [ground, selectedBorder, head, heroName, buildNameNode, seasonInfoNode, cards]
  // The caller's values come last and so win over the row's own size.
  const root = node('selectBuildItem', { ...size, ...props }, ...parts)
  return root.add(SelectBuildItemComp, {
    heroImg: head.add(RuntimeImg),
    heroName,
    cards,
    buildName,
    buildNameNode,
    selectedBorder,
    seasonInfoNode,
    countLabel,
    winrateLabel,
  })
}

export default () => selectBuildItem().node
