let shipped: Record<string, string> = {}

/** The address of each film by its path. */
export function shipFilms(files: Record<string, string>): void {
  shipped = files
}

/** Nobody paints films: without a shipped file there is none. */
export const filmAddress = (path: string): string | undefined => shipped[path]
