// The first moment in a new guild: its banner drops into the light.

import { words_ch } from '#common/texts/words_ch'
import { Clips, clip, label, type Node, node, Opacity, opacity, sprite, track } from '#engine'
import { fire, guildBanner, nameRibbon } from '#features/guild/hall.pieces'
import { backdrop, color, layer, letters, scrim } from '#ui/look/look'
import { GuildJoinWin } from './GuildJoinWin'

/** Appears at its time. */
function coming(name: string, time: number, part: Node) {
  // The part starts at opacity 0, so it stays unseen until its track begins. The fade takes 0.24:
  // 'name' at 0.45 is fully there at 0.69.
  const shown = opacity(name, { value: 0 }, part)
  return { shown, track: track(shown, 'value', [time, 0], [time + 0.24, 255]) }
}

export default () => {
  const flare = sprite('flare', { picture: 'fx/flare', w: 1500, h: 1500, y: 80 }).node
  const wreath = sprite('wreath', { picture: 'guild/wreath', w: 730, h: 730, y: 46 }).node
  const { banner, ...arms } = guildBanner({ scale: 1.3 })
  // It unrolls from its beam.
  const beam = node('beam', { y: 402 }, banner)
  // The banner hangs under the beam's node, so squeezing the beam in height squeezes the banner
  // towards y 402 and not towards its own middle.
  banner.y = -286
  // Flag and emblem get an opacity of their own because they fade in on separate tracks, the
  // emblem later than the flag.
  const flag = arms.flagImg.node.add(Opacity, { value: 0 })
  const emblem = arms.emblemImg.node.add(Opacity, { value: 0 })
  const { ribbon, nameLabel } = nameRibbon({ y: -168, scale: 1.5 })
  const welcome = label('welcome', { text: '欢迎加入', ...letters, size: 40, y: -284 }).node
  const hint = label('hint', { text: words_ch.tap_to_go_on, size: 18, color: color.ice, outline: 2, y: -392 }).node
  const behind = [
    coming('light', 0.1, flare),
    coming('honour', 0.25, wreath),
    coming('fires', 0, node('fires', {}, fire(-470, -190, 1.7), fire(470, -190, 1.7))),
  ]
  const before = [coming('name', 0.45, ribbon), coming('words', 0.7, welcome), coming('onward', 1, hint)]
  const back = scrim()
  // The order of the children matters: light, wreath and fires come before the beam, ribbon and
  // words after it.
  const shown = [...behind.map(part => part.shown), beam, ...before.map(part => part.shown)]
  const root = layer('guildJoinWin', backdrop('court', 'guild/court'), back, ...shown)
  // Two keys at the same time make a jump: the flag leaps from 0 to 127.5 at 0.116 and then fades
  // on to 255. The ribbon shrinks from 1.9 to 1.5, the scale it was built with, so both numbers
  // have to change together. The flare turns 60 degrees in 12, far beyond the other tracks, which
  // have all ended by 1.24.
  const enter = clip(
    ...[...behind, ...before].map(part => part.track),
    track(flag, 'value', [0.116, 0], [0.116, 127.5], [0.35, 255]),
    track(emblem, 'value', [0.2869, 0], [0.4533, 255]),
    track(beam, 'scaleY', [0.1, 0.05], [0.4, 1, 'backOut']),
    track(ribbon, 'scale', [0.45, 1.9], [0.7, 1.5, 'backOut']),
    track(flare, 'angle', [0, 0], [12, 60]),
  )
  root.add(Clips, { clips: { enter }, first: 'enter', auto: true })
  // The ribbon's label goes in under another name, since the window calls it `nameGuild`.
  const window = root.add(GuildJoinWin, { ...arms, nameGuild: nameLabel })
  back.node.on('touch-end', window.onClose, window)
  return root
}
