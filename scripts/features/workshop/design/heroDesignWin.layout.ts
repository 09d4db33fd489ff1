// The god burns on his anvil while his designer writes what he can do.
import { Button, label, layout, node, sprite } from '#engine'
import { designValues } from '#features/workshop/card/designValues.pieces'
import { anvil, forgeGround } from '#features/workshop/forge.pieces'
import { spellPage } from '#features/workshop/spell/spellPage.pieces'
import { framed, fullScreen, hold, inBar } from '#ui/look/frames'
import { color, tileName } from '#ui/look/look'
import { attributePage } from './attributePage.pieces'
import { ForgedHero } from './ForgedHero'
import { HeroDesignWin } from './HeroDesignWin'

/**
 * The returned ForgedHero sits on the forge node itself, so the window can place the whole scene
 * and the controller can reach the hero through the same component.
 */
function forgedHero(): ForgedHero {
  const force = sprite('force', { w: 38, h: 38 })
  const heroName = Object.assign(tileName('heroName', { size: 36 }), { fit: 'grow' })
  const values = designValues({ y: -313 })
  const { forge, god } = anvil('', 210, layout('name', { gapX: 10, y: -228 }, force, heroName), values)
  return forge.add(ForgedHero, { god, force, heroName, values })
}

/** One after the other; the wire between them is lit as far as the work is done. */
function steps() {
  // The middle tab stands at 0 and the others 172 to either side. The array order matters: the
  // window's tab listeners and the controller's spell1Node are picked by index.
  const tabs = ['神灵属性', '技能一', '技能二'].map((text, i) => {
    const made = sprite(
      text,
      { picture: 'kit/tab_off', w: 142, h: 52, x: (i - 1) * 172 },
      label('text', { text, size: 21 }),
    )
    made.node.add(Button)
    return made.node
  })
  // Two wires at -86 and 86, halfway between tabs. The tabs leave 172 - 142 = 30 free, so a wire
  // of 32 reaches 1 under or over each edge.
  const lines = [0, 1].map(i => sprite('line', { picture: 'kit/bar', w: 32, h: 6, x: (i - 0.5) * 172 }))
  // Its left edge, 181 - 80 = 101, is also that of the third tab, 172 - 71, so both claim the same
  // place in the strip.
  const addSpellNode = sprite(
    'addSpellNode',
    { picture: 'workshop/mould', w: 160, h: 52, x: 181 },
    label('plus', { text: '+', size: 24, color: color.good, x: -60, y: 1 }),
    label('text', { text: '添加新技能', size: 19, color: color.good, x: 10 }),
  ).node
  addSpellNode.add(Button)
  return { root: node('steps', { x: -312 }, ...lines, ...tabs, addSpellNode), tabs, lines, addSpellNode }
}

export default () => {
  // Hero and strip come first because the pages take parts of them: the attribute page gets the
  // hero, the second tab and the first wire, the spell page the node for adding a spell.
  const heroItem = forgedHero()
  const { root: strip, tabs, lines, addSpellNode } = steps()
  const { spellCtrl, prevNode, removeNode } = spellPage(addSpellNode)
  const attriCtrl = attributePage(heroItem, tabs[1]!, lines[0]!.node)
  const frame = fullScreen(
    'heroDesignWin',
    '神灵设计',
    heroItem,
    hold('right', attriCtrl),
    hold('right', spellCtrl),
    hold('left', strip, inBar),
  )
  frame.root.addChild(forgeGround(), 0)
  const root = framed(frame, HeroDesignWin, { attriCtrl, spellCtrl, tabs, lines })
  // Found on the root only after framed has put it there, so the listeners follow.
  const window = root.need(HeroDesignWin)
  tabs[0]!.on('click', window.clickAttri, window)
  // Spells count from 0 while tab 0 is the attribute page: tab 1 opens spell 0, tab 2 spell 1. The
  // next button takes the same way as tab 1.
  tabs[1]!.on('click', touch => window.clickSpell(touch, 0))
  tabs[2]!.on('click', touch => window.clickSpell(touch, 1))
  attriCtrl.btnNext.node.on('click', touch => window.clickSpell(touch, 0))
  prevNode.on('click', window.clickPrev, window)
  removeNode.on('click', window.clickRemoveSpell, window)
  addSpellNode.on('click', window.clickAddSpell, window)
  return root
}
