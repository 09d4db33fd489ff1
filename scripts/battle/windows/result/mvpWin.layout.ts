import { GameCore } from '#core/GameCore'
import { label, layout, node, sprite } from '#engine'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, gilded, layer, reserve } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { facts, mvpInfo } from './facts.pieces'
import { MvpWin } from './MvpWin'

/** Everything that is written starts here. */
const left = 238
const width = 504
const godX = -300

export default () => {
  const root = layer('mvpWin')
  const ground = backdrop('ground')
  ground.need(Cover).focusX = godX
  const god = sprite('god', { x: godX, y: -52, scale: 1.26 }).node
  const quality = node('quality', { x: godX, y: 60 })
  const mvpEff = node('effect', { x: godX, y: -246 })
  const ribbonText = label('text', { text: '全 场 最 佳', ...gilded, size: 32, outline: 2.5, y: 5 })
  const ribbon = sprite('ribbon', { picture: 'kit/ribbon_red', w: 460, h: 84, x: godX, y: -364 }, ribbonText)
  const heroName = label('heroName', { ...gilded, size: 80, outline: 5, outlineColor: 0x2a0e2a })
  const force = sprite('force', { w: 68, h: 68 })
  const nameLayout = layout('name', { gapX: 22, anchorX: 0, x: left, y: 330 }, heroName, force).node
  const actorLine = label('line', {
    font: 'serif',
    bold: true,
    size: 32,
    color: color.text,
    outline: 2,
    anchorX: 0,
    x: left,
    y: 236,
    maxWidth: width + 20,
  })
  const nickName = label('nickname', { size: 30, bold: true, color: 0xffcb5b, outline: 2 })
  const head = Object.assign(userHead(), { x: 66, active: false })
  const levelWord = label('word', { text: 'Lv.', size: 18, bold: true, anchorX: 1, x: -4 })
  const level = label('level', { size: 18, bold: true, anchorX: 0, active: false }, levelWord)
  const title = sprite('title', { w: 165, h: 45, anchorX: 0, x: 150, y: -26, active: false })
  const names = layout('names', { gapX: GameCore.isNative ? 56 : 44, anchorX: 0, x: 154, y: 24 }, nickName, level)
  const rank = sprite('rank', { w: 112, h: 112, x: 436 }).node
  const titleBg = sprite('plate', { picture: 'mvp/plate', w: width, h: 132, anchorX: 0 }).node
  const holder = node(
    'player',
    { w: width - 360, h: 132, anchorX: 0, x: left, y: 112 },
    titleBg,
    head,
    names,
    title,
    rank,
  )
  // On phones the names take two lines.
  const [signY, valueY, nameY] = GameCore.isNative ? [58, -8, -62] : [46, -28, -70]
  const figures = facts.map(([caption, sign], i) =>
    node(
      caption,
      { x: (width - 20) * ((i + 0.5) / facts.length - 0.5) },
      sprite('sign', { picture: `mvp/${sign}`, y: signY }),
      label('caption', { text: caption, size: 17, most: GameCore.isNative ? 90 : 100, color: 0xd6c8f4, y: nameY }),
      label('value', { text: '0', ...gilded, size: 46, outline: 3, outlineColor: 0x1a0a40, y: valueY }),
    ),
  )
  const well = sprite('figures', { picture: 'mvp/well', w: width, h: 196, y: -138 }, ...figures)
  const info = mvpInfo(well.node, { y: 0 })
  info.node.x = left + width / 2
  const go = commonButton('continue', { text: '继续', w: width, h: 84, size: 34, x: left + width / 2, y: -332 })
  const behind = [
    sprite('wreath', { picture: 'mvp/wreath', x: godX, y: 104 }),
    across(sprite('clouds', { picture: 'mvp/clouds', y: -380 })),
    sprite('side', { picture: 'mvp/side', w: 900, h: 1300, x: 560 }),
    sprite('gold', { picture: 'mvp/gold' }),
  ].map(({ node: part }) => part)
  for (const part of [ground, quality, god, ...behind, mvpEff, ribbon.node, nameLayout]) root.addChild(part)
  for (const part of [actorLine.node, holder, info.node, go.node]) root.addChild(part)
  // Without it the table is seen again before the result.
  root.addChild(reserve('popup/gameresult_bg').node, 0)
  const window = root.add(MvpWin, {
    bgImg: ground.add(RuntimeImg),
    mvpInfoView: info,
    mvpEff,
    userHeadComp: head.need(UserHeadComp),
    levelLabel: level,
    nickName,
    rankImg: rank.add(RuntimeImg),
    titleIcon: title,
    names: names.node,
    nameLayout,
    hero: god.add(RuntimeImg),
    quality,
    actorLine,
    titleBg,
  })
  go.node.on('click', window.onClose, window)
  return root
}
