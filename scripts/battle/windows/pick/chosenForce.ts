import type { ToggleGroup } from '#engine'

/** The force whose heroes are to be listed; 0 means all. */
export function chosenForce({ toggles }: ToggleGroup): number {
  const chosen = toggles.find(({ checked }) => checked)
  return Number(chosen?.node.name.split('_')[1] ?? 0)
}
