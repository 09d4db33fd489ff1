import type { RecordData } from '#battle/state/RecordData'

const maxCount = 500

/** What happened in the battle, as a whole and by role. The oldest lines are forgotten. */
export class RecordLines {
  private readonly all: RecordData[] = []
  private readonly byRole = new Map<number, RecordData[]>()

  /** The line that had to go for it, if one had. */
  add(line: RecordData): RecordData | undefined {
    this.all.push(line)
    for (const role of rolesOf(line)) this.byRole.set(role, [...this.of(role), line])
    if (this.all.length <= maxCount) return undefined
    const oldest = this.all.shift()!
    for (const role of rolesOf(oldest)) this.byRole.get(role)!.shift()
    return oldest
  }

  /** 0 answers all of them. */
  of(role: number): readonly RecordData[] {
    return role ? (this.byRole.get(role) ?? []) : this.all
  }
}

export function rolesOf({ srcRoleId, tarRoleId = 0 }: RecordData): Set<number> {
  const roles = new Set([srcRoleId, tarRoleId])
  roles.delete(0)
  return roles
}
