/** Who wins three of five is once in a million times so many behind. */
const lead = 34

/** Whether somebody wins more often than he loses. He plays until luck cannot turn that round any more. */
export function winsMore(play: () => boolean): boolean {
  let ahead = 0
  while (Math.abs(ahead) < lead) ahead += play() ? 1 : -1
  return ahead > 0
}
