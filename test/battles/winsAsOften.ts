/** Luck accuses a sound game once in a million times, and hides a fault once in a hundred. */
const [accused, cleared] = [1e-6, 100]

/** Whether somebody wins as often as he should, and not as seldom as is feared. Plays until luck decides it no more. */
export function winsAsOften(should: number, feared: number, play: () => boolean): boolean {
  let odds = 1
  while (odds > accused && odds < cleared) odds *= play() ? should / feared : (1 - should) / (1 - feared)
  return odds >= cleared
}
