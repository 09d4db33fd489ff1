export interface Link {
  /** names the handler */
  click: string
  param: string
}

/** How a run of text looks. */
export interface TextStyle {
  /** 'sans', 'serif', 'brush' or a font's path */
  font: string
  size: number
  bold: boolean
  under: boolean
  /** a list is a gradient, top to bottom */
  color: number | readonly number[]
  outline: number
  outlineColor: number
  link: Link | null
}

/** A run of text, which may hold line feeds, or a picture between letters. */
export type Span = { style: TextStyle; text: string } | { style: TextStyle; image: InlineImage }

export interface InlineImage {
  picture: string
  /** 0: from the picture */
  w: number
  h: number
  /** from the lower left corner of its place in the line; without it the picture stands in the line's middle */
  offset: { x: number; y: number } | null
}
