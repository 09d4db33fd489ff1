// The ranking of guilds: the banner of the chosen one in a wreath, all of them beside it, the own one below.
import { words_ch } from '#common/texts/words_ch'
import { designHeight, label, layout, node, sprite } from '#engine'
import { fire, guildBanner, guildTabs, hallX, nameRibbon } from '#features/guild/hall.pieces'
import { GuildInfoComp } from '#features/guild/join/GuildInfoComp'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { framed, fullScreen, hang, hold, listView } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { backdrop, color, panel } from '#ui/look/look'
import { Cover } from '#ui/screen/Cover'
import { GuildRankItemComp } from './GuildRankItemComp'
import { GuildRankWin } from './GuildRankWin'
import rankItem, { rankRow } from './guildRankItem.layout'

const listX = 462
const quiet = 0xa9b7dd

/**
 * Returns the component rather than its node, so that the window's layout can both place it and
 * hand it to GuildRankWin.
 */
function champion(): GuildInfoComp {
  // What guildBanner returns besides the banner goes on to GuildInfoComp unchanged, by the spread
  // at the end.
  const { banner, ...arms } = guildBanner({ y: 112, scale: 1.15 })
  const { ribbon, nameLabel } = nameRibbon({ y: -134, scale: 1.15 })
  const levelLabel = label('levelLabel', { size: 22, bold: true, color: color.gold })
  const leaderLabel = label('leaderLabel', { size: 22, bold: true })
  const role = label('role', { text: words_ch.role_type1, size: 18, color: quiet })
  const noticeLabel = label('noticeLabel', { size: 22, lineHeight: 36, maxWidth: 560, color: color.text })
  const words = layout('words', { gapX: 26 }, levelLabel, layout('leader', { gapX: 8 }, role, leaderLabel))
  // This offset undoes that of the beam, so at scale 1 the parts lie as if the beam were not
  // there. Scaled from the beam, they keep their distance from the upper edge in proportion: at
  // scale s the wreath is at designHeight / 2 + s * (52 - designHeight / 2), which is 52 for s =
  // 1.
  const hung = node(
    'hung',
    { y: -designHeight / 2 },
    sprite('wreath', { picture: 'guild/wreath', y: 52, scale: 0.84 }),
    banner,
    ribbon,
    sprite('facts', { picture: 'kit/chip', w: 420, h: 50, y: -210 }, words),
  )
  // In higher windows all that hangs from the beam is larger.
  const beam = node('beam', { y: designHeight / 2 }, hung)
  beam.add(Cover, { w: Number.POSITIVE_INFINITY, h: 1040 })
  const notice = sink(panel('notice', { w: 780, h: 124, y: -338 }, noticeLabel), 0.8)
  // One fire on either side of the middle. They are the first children below, so the banner and
  // the notice are drawn over them.
  const fires = [-348, 348].map(x => sink(fire(x, -130, 1.2), 0.4))
  return node('guildInfo', { x: hallX }, ...fires, beam, notice).add(GuildInfoComp, {
    ...arms,
    nameLabel,
    levelLabel,
    leaderLabel,
    noticeLabel,
  })
}

export default () => {
  const tabGroup = guildTabs()
  const guildInfo = champion()
  const title = (text: string, x: number) => label('title', { text, size: 18, bold: true, color: quiet, x, y: 354 })
  // The titles follow the parts of a row, which lies at -6: -236 - 6 = -242 for the place, 78 - 6
  // = 72 for the level and 204 - 6 = 198 for the members. A column moved in guildRankItem.layout
  // has to be moved here too.
  const titles = [title('排名', -242), title('公会', -152), title('等级', 72), title('成员', 198)]
  // The list reaches from 331 down to -235, between the titles at 354 and the own row, whose upper
  // edge is at -322 + 44 = -278.
  const list = listView('list', { w: rankRow.w, h: 566, x: -6, y: 48 }, { spacingy: 8 })
  const empty = noFlag()
  const own = Object.assign(rankItem(), { x: -6, y: -322 })
  const myRankItem = own.need(GuildRankItemComp)
  // Setting this draws nothing by itself; refreshUI reads it, so it has to be set before the row
  // gets its first data.
  myRankItem.isOwn = true
  const table = panel('rankNode', { w: 628, h: 776, x: listX, y: -42 }, ...titles, list, empty, own)
  tall(table, [list], [own])
  const lbTimeDesc = label('lbTimeDesc', {
    text: '按公会等级与经验排名',
    size: 18,
    color: quiet,
    anchorX: 1,
    x: 772,
    y: 407,
  })
  // The list and its title text are held at the right and the tabs at the left, while the banner
  // keeps its place around hallX.
  const frame = fullScreen(
    'guildRankWin',
    '排行',
    guildInfo,
    hold('right', table),
    hold('left', tabGroup),
    hold('right', lbTimeDesc),
  )
  const ground = backdrop('ground', 'guild/hall')
  // Gives the picture the same middle as the banner, so that both stay together when the picture
  // is fitted to the screen.
  ground.need(Cover).focusX = hallX
  // Index 0 puts the picture behind everything that the frame already holds.
  frame.root.addChild(ground, 0)
  return framed(hang(frame), GuildRankWin, { tabGroup, guildInfo, myRankItem, list, noFlag: empty })
}
