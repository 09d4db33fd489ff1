// Signs as the things that they stand for: each part of their outline in its own material.
import { fill, type Pen, stroke } from '#assets/art/core/brush'
import { shapeOf } from '#assets/art/core/glyph'
import { coat, lit, type MaterialName, materials } from './materials'

/** The material of the whole, then those of single parts by their numbers. Holes are parts, too. */
const recipes: Record<string, string> = {
  'lightning-storm': 'cloud 1:bolt',
  'winged-scepter': 'gold 1:bolt 2,3,4,5,7,8,9,10:white 6:sapphire',
  'barbed-spear': 'steel 0:wood 2,3:gold',
  'cloak-dagger': 'shade 1,2:flame 5:steel',
  'bloody-sword': 'steel 0:gold 2,3,4,5:blood',
  'thor-hammer': 'leather 0,2:gold 1:steel',
  trident: 'gold',
  broadsword: 'bronze 1:wood 2:emerald',
  'dervish-swords': 'silver 0,1:leather 2,3,4,5,6,7:gold',
  'horned-skull': 'iron 1:bone 4,5:flame',
  'scale-mail': 'emerald 0:gold 7:leather',
  'layered-armor': 'jade 0,1:gold',
  'scarab-beetle': 'gold 5,6:turquoise 0:sapphire',
  'wing-cloak': 'raven 0:gold',
  'chest-armor': 'ice 1,2,3:steel',
  'fire-gem': 'topaz 0,9:ruby 1,7:emerald 2,8:sapphire 4,5:amethyst 6:flame',
  'diamond-ring': 'gold 0,1,2,3,4,5:amethyst',
  'shiny-apple': 'gold 0:wood 2:white',
  enrage: 'flame 1:skin 2,4,5:red',
  fist: 'skin',
  'snake-tongue': 'violet 1,2:topaz 5:red',
  snake: 'green 1:topaz',
  'heavy-lightning': 'bolt',
  'jester-hat': 'violet 0,2:red 4,5,6:gold 7:gold',
  soul: 'soul 1,2:violet',
  'spartan-helmet': 'gold 0,1,2,3,4:red',
  'anvil-impact': 'iron 0:flame 1:steel',
  'magic-swirl': 'amethyst 1:white',
  'mailed-fist': 'iron 11,12,13,14:gold',
  'brain-tentacle': 'pink 1:soul',
  'winged-leg': 'white',
  wingfoot: 'emerald',
  brain: 'sapphire',
  biceps: 'ruby',
  'burning-eye': 'flame 1,2:white 3:amethyst 4:shade',
  'perspective-dice-six-faces-random': 'violet 1,2,5,6,7,8:gold',
  'broken-shield': 'gold 1:iron 2,3,4,5,6:steel',
  upgrade: 'gold 0:ruby 1:topaz 2:emerald 3:sapphire',
  'card-pick': 'paper 4:gold 6:wood 8,9:ice',
  'shattered-heart': 'ruby',
  'shield-impact': 'flame 4:steel',
  'vibrating-shield': 'gold 4:sapphire',
  cycle: 'ruby 1:sapphire',
  'ship-wreck': 'wood 1:paper 6,7,9,10:water',
  totem: 'wood 0:topaz 4,5,6,7,8,9:turquoise 14,15:ruby 18,19,20:gold 23:stone',
  'ship-wheel': 'gold 0,1,2,11,12,23,24,26:wood 13:ruby',
  moon: 'cloud 1:bone',
  river: 'shade 2:water',
  feather: 'flame',
  'medusa-head': 'green 12:stone 13,14:topaz 15:blood',
  droplets: 'water 3:white',
  'sun-priest': 'gold 0,1:skin 7,12,13:white 11:red',
  'spinning-ribbons': 'red',
  owl: 'fur 1,4:bone 2,3:topaz 5,6,7,8,9,10,11:wood',
  belt: 'leather 1:gold 2:bolt',
  scales: 'gold',
  'battle-axe': 'iron 0,4:steel 2:gold 3,6:wood',
  'queen-crown': 'silver 1:amethyst',
  'wolf-trap': 'steel 2,3,4,5:bronze',
  raven: 'raven 1:topaz 2:shade',
  deer: 'raven 0,1,2:gold',
  guards: 'bronze 2,3:steel 4,8:wood 6,7:red',
  'wizard-face': 'white 0:violet 1,2,5,6,7,8,9:skin',
  'stag-head': 'gold',
  'magic-palm': 'gold 1:amethyst',
  quill: 'turquoise 1:white',
  'trumpet-flag': 'gold 6:violet 7:gold',
  'greek-temple': 'white 0,1:gold 6,7:stone',
  'herbs-bundle': 'green 0,2:pink 8:jade 10,11,12,13:wood',
  campfire: 'flame 2,3:wood 4,5,6:bone',
  incense: 'cloud 6,7:bronze',
  'shaking-hands': 'skin 0:blue 1:red',
  'hammer-break': 'stone 0:steel 1:flame 2:wood',
  padlock: 'gold 0:steel 2:iron',
  'lightning-trio': 'bolt',
  robber: 'shade 0:leather 1,2,3:skin',
  'burning-meteor': 'flame 2:topaz 3:red',
  'sword-clash': 'steel 0,3,5,8,9:topaz 6,7:gold',
  cancel: 'ruby 1:white 2:ruby',
  'saber-slash': 'ice 3:gold',
  'thunder-struck': 'bolt',
  'bandage-roll': 'white',
  'ragged-wound': 'blood',
  rock: 'stone',
  'spider-web': 'white',
  'light-backpack': 'leather 0,3:gold 1:red 6,7,8,9:gold',
}

/**
 * A recipe taken apart. The parts keep the order in which the text names them and are painted in
 * that order, so a later entry covers an earlier one where they overlap.
 */
interface Recipe {
  base: MaterialName
  parts: [number[], MaterialName][]
}
/**
 * Keeps a parsed recipe under its sign, so the text is split once per name however often the sign
 * is painted. Callers share the kept object and must not change it.
 */
const read = new Map<string, Recipe>()
function recipeOf(name: string): Recipe {
  let recipe = read.get(name)
  if (!recipe) {
    // The first word is the base, the rest pair part numbers with a material: 'steel 0:wood
    // 2,3:gold' gives steel, then wood for part 0 and gold for parts 2 and 3. A sign without a
    // recipe is plain gold. The casts check nothing, so a material that materials does not hold
    // slips past the compiler and throws when the sign is painted.
    const [base, ...parts] = (recipes[name] ?? 'gold').split(' ')
    recipe = {
      base: base as MaterialName,
      parts: parts.map(part => {
        const [numbers, material] = part.split(':') as [string, MaterialName]
        return [numbers.split(',').map(Number), material]
      }),
    }
    read.set(name, recipe)
  }
  return recipe
}

/** A sign with its middle at x, y. */
export function paintColoured(g: Pen, name: string, x: number, y: number, size: number): void {
  const { path, whole, parts } = shapeOf(name)
  const { base, parts: others } = recipeOf(name)
  const { ink } = materials[base]
  g.save()
  g.translate(x, y)
  g.scale(size / 512, size / 512)
  // Signs are drawn in units of a 512 box. This offset places the shadow; the further step of -6,
  // -24 below brings the total to -256, -256, which puts the middle of the box on x, y. The shadow
  // thus lies 6 units right of the sign and 24 below it, or 0.75 and 3 at a size of 64.
  g.translate(-250, -232)
  g.lineJoin = 'round'
  fill(g, whole, 'rgba(4,6,26,.5)')
  g.translate(-6, -24)
  // Whatever path leaves open inside whole keeps this ink unless a part paints it.
  fill(g, whole, ink)
  // Half of the 28 lies outside the path, so the outline sticks out by 14 units. It has to come
  // before the fills below, which cover its inner half.
  stroke(g, path, ink, 28)
  lit(g, path, 6, () => {
    fill(g, path, coat(g, materials[base], 60, 460))
    for (const [numbers, material] of others) {
      // The parts take the same span of 60 to 460 as the whole, so the light runs on across them
      // instead of starting anew.
      g.fillStyle = coat(g, materials[material], 60, 460)
      // Numbers beyond the parts of this sign are skipped.
      for (const i of numbers) if (parts[i]) g.fill(parts[i])
    }
  })
  g.restore()
}
