// Where battles are fought: a land of its own for each kind, at its own hour. The table stands before it.

import { paintHorizon } from '#assets/art/backgrounds/backgrounds'
import {
  homes,
  type Land,
  paintClouds,
  paintLand,
  paintRays,
  paintSky,
  paintSun,
  paintVignette,
} from '#assets/art/backgrounds/scenery'
import { alpha, down, mix, type Pen } from '#assets/art/core/brush'
import { family } from '#engine/assets/pictures'

const w = 2000
const h = 900
const middle = w / 2
/**
 * The line on which all lands stand; clouds and darkness are measured from it too.
 */
const horizonY = 286

/**
 * Sky and sun run from top to bottom. The middle sun colour also serves for rays, land edges and
 * cloud rims.
 */
interface Hour {
  sky: [string, string, string, string]
  sun: [string, string, string]
  /** From the lit tops to the night below. */
  clouds: [string, string, string]
}

/**
 * `satisfies` checks each entry but keeps the exact keys, so a field can only name an hour that
 * exists here.
 */
const hours = {
  dawn: {
    sky: ['#16235E', '#4A62BE', '#D89AAE', '#FFE0A8'],
    sun: ['#FFFBEA', '#FFE3A0', '#F7A860'],
    clouds: ['#FFD9C4', '#8C78BE', '#2A3178'],
  },
  noon: {
    sky: ['#173E8C', '#3F7BD0', '#9CC6EE', '#FFF0CC'],
    sun: ['#FFFFFF', '#FFF3C4', '#FFD27A'],
    clouds: ['#F4F8FF', '#7FA4DC', '#24468C'],
  },
  sunset: {
    sky: ['#1E1446', '#6A2E6E', '#E0704E', '#FFCF86'],
    sun: ['#FFF6D8', '#FFC46A', '#EE6A3E'],
    clouds: ['#FFB088', '#8E3A5E', '#2C1440'],
  },
  blood: {
    sky: ['#12050F', '#4A0F26', '#B0322E', '#FF9A5A'],
    sun: ['#FFE6C0', '#FF8A4E', '#B82A2E'],
    clouds: ['#E8705A', '#6E1C32', '#200A1C'],
  },
  aurora: {
    sky: ['#050E1E', '#0B2C46', '#1C6A72', '#8FDCC0'],
    sun: ['#FFFFFF', '#CFF5E6', '#7CC6BA'],
    clouds: ['#A6E6D2', '#2C6E7A', '#0A2638'],
  },
  night: {
    sky: ['#080620', '#251A60', '#6248B4', '#C6A2F2'],
    sun: ['#FFFBF0', '#F0DCFF', '#A884E0'],
    clouds: ['#BCA6F4', '#4A3A9A', '#141040'],
  },
} satisfies Record<string, Hour>

/**
 * At least one land must follow the hour, because paintField picks lands by the remainder of their
 * count.
 */
type Field = [hour: keyof typeof hours, ...lands: Land[]]

/** By number: those of the modes, then those that players choose. */
const fields: Record<number, Field> = {
  1: ['dawn', homes.greek],
  2: ['aurora', homes.norse],
  3: ['blood', homes.neutral],
  4: ['night', homes.greek, homes.norse, homes.china, homes.egypt],
  5: ['noon', homes.egypt],
  6: ['sunset', homes.china],
  19: ['night', homes.norse],
  20: ['noon', homes.greek],
  21: ['dawn', homes.china],
  22: ['sunset', homes.egypt],
}

/**
 * Left foot and scale of each near land; nothing starts between 560 and 1290, where the sun
 * stands.
 */
const places: [x: number, scale: number][] = [
  [250, 1.5],
  [560, 1],
  [1290, 1.1],
  [1580, 1.6],
]

function paintField(g: Pen, [hour, ...lands]: Field): void {
  const { sky, sun, clouds }: Hour = hours[hour]
  // The sky is only 346 high, so all four colours show above and just below the horizon. The
  // clouds must cover everything beneath it.
  paintSky(g, w, horizonY + 60, sky, 17)
  paintRays(g, middle, 176, { from: 130, to: 1300, count: 36, color: sun[1], opacity: 0.3 })
  paintSun(g, middle, 176, 150, sun)
  // Measured from a land's own foot, since paintLand moves the origin there; the distant peaks
  // blend into the lower sky colours.
  const far = down(g, -200, 0, [mix(clouds[1], sky[2], 0.3), mix(clouds[0], sky[3], 0.5)])
  for (const [x, scale] of [
    [-60, 1.1],
    [380, 0.7],
    [1240, 0.8],
    [1620, 1.2],
  ] as const)
    paintLand(g, 'peaks', x, horizonY, scale, far)
  const near = down(g, -200, 0, [clouds[2], clouds[1]])
  // Lands repeat when there are fewer than four: a single one stands in all four places, while
  // field 4 shows each of its four once.
  for (const [i, [x, scale]] of places.entries())
    paintLand(g, lands[i % lands.length]!, x, horizonY, scale, near, alpha(sun[1], 0.8))
  // Becomes solid at about y 289, which hides the feet of the lands and the lower end of the sky
  // at 346.
  paintClouds(g, w, h, { y: horizonY - 8, colors: clouds, size: 0.62, edge: sun[1], seed: 6 })
  paintClouds(g, w, h, {
    y: 470,
    colors: [mix(clouds[1], clouds[2], 0.3), clouds[2], '#0A0D26'],
    edge: clouds[0],
    seed: 9,
  })
}

family(/^popup\/battle_bg_(\d+)$/, match => ({
  w,
  h,
  paint: g => {
    const field = fields[Number(match[1])]
    // A number without an entry, such as 7, gets the plain horizon below. The darkening after this
    // branch applies to both.
    if (field) paintField(g, field)
    else {
      paintSky(g, w, h, ['#070B20', '#13245E', '#3A52A8', '#7A78C4'], 17)
      paintHorizon(g, horizonY)
      paintClouds(g, w, h, {
        y: horizonY,
        colors: ['#8088D4', '#3A4EA6', '#16235E'],
        size: 0.6,
        edge: '#E8D0A0',
        seed: 6,
      })
    }
    // Whatever the hour, the player's cards lie in the dark.
    g.fillStyle = down(g, horizonY, h, ['rgba(8,12,34,0)', 'rgba(7,10,30,.5)', 'rgba(5,8,24,.84)'])
    g.fillRect(0, horizonY, w, h - horizonY)
    // A second, lighter shade comes down from the upper edge and is gone at 120.
    g.fillStyle = down(g, 0, 120, ['rgba(5,8,24,.5)', 'rgba(5,8,24,0)'])
    g.fillRect(0, 0, w, 120)
    // Comes last so that it darkens the rims of all layers alike.
    paintVignette(g, w, h, 0.42)
  },
}))
