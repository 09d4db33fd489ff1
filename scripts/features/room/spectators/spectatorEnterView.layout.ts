/*
 * Builds the button that shows the number of spectators behind an eye and a caption.
 */
import { Button, label, layout, sprite } from '#engine'
import { gilded } from '#ui/look/look'
import { SpectatorEnterView } from './SpectatorEnterView'

export default () => {
  // Empty until SpectatorEnterView writes the count as it loads, which is why the label is handed
  // over below.
  const countLabel = label('count', { size: 23, bold: true })
  const root = sprite(
    'spectatorEnterView',
    { picture: 'kit/title', w: 240, h: 56 },
    layout(
      'words',
      { gapX: 10 },
      sprite('sign', { picture: 'kit/glyph_eye-of-horus', w: 34, h: 34 }),
      label('text', { text: '观战', ...gilded, size: 23, outline: 2 }),
      countLabel,
    ),
  ).node
  root.add(Button)
  root.add(SpectatorEnterView, { countLabel })
  return root
}
