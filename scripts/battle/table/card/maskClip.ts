import { type Clip, clip, type Sprite, track } from '#engine'

const maskPictures = 8
const perSecond = 3 * 12

/** The shade that runs over a card while it cannot be used. */
export function maskClip(mask: Sprite): Clip {
  const keys = Array.from({ length: maskPictures }, (_, i): [number, string] => [
    i / perSecond,
    `card/cardui_mask_${i + 1}`,
  ])
  return clip(track(mask, 'picture', ...keys, [maskPictures / perSecond, keys.at(-1)![1]]))
}
