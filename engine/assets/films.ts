let shipped: Record<string, string> = {}

/** The address of each film by its path. */
export function shipFilms(files: Record<string, string>): void {
  shipped = files
}

/** None where no file is shipped. */
export const filmAddress = (path: string): string | undefined => shipped[path.replace(/^resruntime\//, '')]
