import { assets } from '#engine'
import { fillZeros } from './fillZeros'
import type { TableName, Tables } from './rows'

/** The configuration tables, kept by name for as long as the process lives. */
export class JsonUtil {
  private static readonly tables = new Map<TableName, Tables[TableName]>()

  static get<N extends TableName>(name: N): Tables[N] | undefined {
    return JsonUtil.tables.get(name) as Tables[N] | undefined
  }

  /** Calls back at once for a table that is already there, and with null when loading failed: then it may try again. */
  static load<N extends TableName>(name: N, done?: (table: Tables[N] | null) => void): void {
    const known = JsonUtil.get(name)
    if (known) {
      done?.(known)
      return
    }
    const path = `config/${name}`
    assets.load(path, ok => {
      const table = ok ? (assets.table(path) as Tables[N] | null) : null
      if (table) JsonUtil.put(name, table)
      else console.warn(`Table "${name}" has not come`)
      done?.(table)
    })
  }

  /** For tools and tests, which read the files themselves. */
  static put<N extends TableName>(name: N, table: Tables[N]): void {
    JsonUtil.tables.set(name, fillZeros(name, table))
  }
}
