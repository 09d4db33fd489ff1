// A server survives a fault and writes it down as "... failed:", also one in a process of its own. Tests fail by that,
// unless they listen to `console.error` themselves.
const faults: string[] = []
const write = console.error

console.error = (...told: unknown[]) => {
  if (String(told[0]).includes(' failed:')) faults.push(told.map(each => (each as Error)?.stack ?? each).join(' '))
  write(...told)
}

export function expectNoFaults(): void {
  const all = faults.splice(0)
  if (all.length) throw new Error(`The server wrote down ${all.length} faults, first: ${all[0]}`)
}
