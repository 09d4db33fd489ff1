/** In the order of the forces' numbers. */
const lands = ['neutral', 'greek', 'norse', 'china', 'egypt']

/** The name of a force's land in pictures; whoever has none stands in nobody's. */
export const landOf = (force = 0): string => lands[force] ?? lands[0]!
