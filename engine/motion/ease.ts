/**
 * Maps the progress of a movement to the share of the way covered; tweens and keyframe tracks look
 * the curves up by name.
 */
const { sin, cos, sqrt, PI } = Math
const overshoot = 1.70158
const overBoth = overshoot * 1.525

/** Easing functions: progress 0..1 -> share of the way. */
export const eases = {
  linear: (k: number) => k,
  smooth: (k: number) => k * k * (3 - 2 * k),
  sineIn: (k: number) => 1 - cos((k * PI) / 2),
  sineOut: (k: number) => sin((k * PI) / 2),
  sineInOut: (k: number) => (1 - cos(PI * k)) / 2,
  sineOutIn: (k: number) => (k < 0.5 ? sin(PI * k) / 2 : 1 - sin(PI * k) / 2),
  circIn: (k: number) => 1 - sqrt(1 - k * k),
  // At 1 the power still leaves 2 ** -10, about 0.001, so the end is set outright.
  expoOut: (k: number) => (k >= 1 ? 1 : 1 - 2 ** (-10 * k)),
  backOut: (k: number) => 1 + (overshoot + 1) * (k - 1) ** 3 + overshoot * (k - 1) ** 2,
  backInOut: (k: number) => {
    const t = 2 * k
    if (t < 1) return (t * t * ((overBoth + 1) * t - overBoth)) / 2
    return ((t - 2) ** 2 * ((overBoth + 1) * (t - 2) + overBoth) + 2) / 2
  },
}

export type Ease = keyof typeof eases
