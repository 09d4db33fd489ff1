import { half, mirrored, type Pen, withShadow } from '#assets/art/core/brush'
import type { Tones } from './Person'

/** Two eyes that glow in the colour of the force. */
export function eyeLight(g: Pen, shape: string, color: string, { light }: Tones): void {
  withShadow(g, light, 9, 0, () => mirrored(g, () => half(g, shape, color)))
}
