import { label, richText, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'

const size = { w: 360, h: 104 }

/** The button that starts a search, and what lies over it while the player is punished for refused matches. */
export function startButton(text: string) {
  const startBtn = commonButton('start', { text, ...size, size: 42 })
  const punishLabel = richText('text', { size: 17, align: 'center', y: 28 })
  const punishCountdown = label('countdown', { size: 40, bold: true, color: color.text, y: -14 })
  const punishTip = sprite(
    'punished',
    // Darker than other buttons at rest: its words have to be read.
    { picture: 'kit/button_off', color: 0x707890, ...size, active: false },
    punishLabel,
    punishCountdown,
  ).node
  return { startBtn, punish: { punishTip, punishLabel, punishCountdown } }
}
