// What lies on the map of a zone: the signs of its stops, its tabs, the way, and who waits there.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  alpha,
  around,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

/** The signs that stand on the islands. Their foot is 58 below the middle. */
const signs: Record<string, [name: string, colors: [string, string, string]]> = {
  1: ['entry-door', ['#CFE4FF', '#4B74DC', '#1A2E78']],
  2: ['exit-door', ['#FFF0B8', '#E8A23C', '#7A4214']],
  3: ['shop', ['#C6FFE0', '#22A87A', '#0A4A44']],
  4: ['crossed-swords', ['#FFD0C0', '#DE4048', '#6E1230']],
  5: ['compass', ['#C2FFFA', '#2AA6B4', '#0C4860']],
  100: ['crossed-swords', ['#FFD0C0', '#DE4048', '#6E1230']],
  101: ['horned-helm', ['#F0D8FF', '#9A50E6', '#3E1886']],
  102: ['dragon-head', ['#FFE6A0', '#F0702C', '#7A1420']],
}
function paintSign(g: Pen, name: string, [light, main, dark]: [string, string, string], lit: boolean): void {
  const pin = new Path2D()
  pin.arc(60, 54, 42, Math.PI * 0.68, Math.PI * 2.32)
  pin.lineTo(60, 118)
  pin.closePath()
  withShadow(g, lit ? main : '#05060F', lit ? 14 : 5, 2, () => fill(g, pin, dark))
  fill(g, pin, down(g, 12, 118, [mix(main, light, 0.25), main, dark]))
  stroke(g, pin, outline.panel, 7)
  stroke(g, pin, lit ? wire(g, 12, 118) : '#9AA5C4', 3.4)
  fill(g, disc(60, 54, 33), around(g, 60, 40, 0, 46, [main, dark, mix(dark, '#05060F', 0.4)]))
  stroke(g, disc(60, 54, 33), alpha(light, 0.7), 1.6)
  glyph(g, name, 60, 54, 50, {
    fill: ['#FFFFFF', light, mix(light, main, 0.4)],
    under: mix(dark, '#05060F', 0.5),
    underWidth: 34,
  })
}
for (const [n, [name, colors]] of Object.entries(signs)) {
  fixed(`adventure/wsqz/stageicon_${n}`, 120, 124, g => paintSign(g, name, colors, true))
  fixed(`adventure/wsqz/stageicon_${n}_gray`, 120, 124, g =>
    paintSign(g, name, ['#D5DDF0', '#66728F', '#2A3148'], false),
  )
}

/** A zone in the list at the right edge; it fades towards the map. */
const tabs = {
  '01': { w: 310, h: 76, colors: ['#8A5A22', '#5A3714', '#2E1C10'], line: '#FFD88C', opacity: 0.96 },
  '02': { w: 280, h: 64, colors: ['#2C438E', '#1B2C6A', '#121C48'], line: '#7F96DC', opacity: 0.92 },
}
for (const [n, tab] of Object.entries(tabs)) {
  fixed(`adventure/wsqz/bg_xuanzeditu_${n}`, tab.w, tab.h, (g, width, height) => {
    // The shadow lies below.
    const shape = plate(34, 2, width, height - 12, 11)
    withShadow(g, 'rgba(2,4,14,.7)', 6, 2, () => fill(g, shape, '#0A0D1E'))
    fill(
      g,
      shape,
      down(
        g,
        2,
        height - 10,
        tab.colors.map(color => alpha(color, tab.opacity)),
      ),
    )
    stroke(g, shape, outline.panel, 5)
    stroke(g, shape, tab.line, 2)
  })
}

/** Light on the ground round the stop that was tapped. */
fixed('adventure/wsqz/selected', 220, 100, g => {
  g.translate(110, 50)
  g.scale(1, 0.4)
  g.fillStyle = around(g, 0, 0, 10, 100, [alpha('#FFE7A0', 0.9), alpha('#FFC046', 0.4), alpha('#FFC046', 0)])
  g.fillRect(-110, -125, 220, 250)
  stroke(g, disc(0, 0, 66), '#FFF7DC', 5)
  stroke(g, disc(0, 0, 84), alpha('#FFE7A0', 0.7), 3)
})

/** The way that was walked, as a string of lights: it grows from one stop to the next. */
fixed('adventure/wsqz/trail', 300, 24, (g, width) => {
  const line = new Path2D(`M4 12H${width - 4}`)
  withShadow(g, '#FFB43A', 7, 0, () => stroke(g, line, alpha('#FFC860', 0.75), 3))
  for (let x = 8; x < width; x += 21.8) {
    withShadow(g, '#FFB43A', 7, 0, () => fill(g, disc(x, 12, 5), '#FFD88C'))
    fill(g, disc(x, 12, 3), '#FFFBEA')
  }
})

/** Behind the enemies of a battle, by how strong they are: an eclipse in their colour. */
const threats: Record<number, [light: string, main: string, dark: string]> = {
  100: ['#FFC8B0', '#D8453E', '#4E1024'],
  101: ['#EBCBFF', '#8E48DC', '#2A1260'],
  102: ['#FFE29A', '#E8642C', '#5A0E1C'],
}
for (const [kind, [light, main, deep]] of Object.entries(threats)) {
  fixed(`adventure/wsqz/threat_${kind}`, 392, 262, (g, width, height) => {
    inside(g, plate(3, 3, width - 6, height + 30, 17), () => {
      g.fillStyle = down(g, 0, height, [deep, mix(deep, main, 0.6), deep])
      g.fillRect(0, 0, width, height)
      const [x, y] = [width / 2, 112]
      g.fillStyle = around(g, x, y, 40, 240, [alpha(light, 0.9), alpha(main, 0.5), alpha(main, 0)])
      g.fillRect(0, 0, width, height)
      paintRays(g, x, y, { from: 70, to: 420, count: 28, color: light, opacity: 0.4 })
      withShadow(g, light, 18, 0, () => fill(g, disc(x, y, 92), light))
      fill(g, disc(x, y, 92), down(g, y - 92, y + 92, [mix(deep, main, 0.35), mix(deep, '#05060F', 0.4)]))
      stroke(g, disc(x, y, 92), '#FFF3CF', 2.4)
    })
  })
}
/** Their feet lie in the dark on which the name stands. */
fixed('adventure/wsqz/threat_veil', 392, 120, (g, width, height) => {
  g.fillStyle = down(g, 0, height, [alpha('#101A3E', 0), alpha('#101A3E', 0.92), '#101A3E'])
  g.fillRect(5, 0, width - 10, height)
})
