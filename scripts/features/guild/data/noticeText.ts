/** The notice of a guild as one paragraph: there is no room for a column of single letters. */
export const noticeText = (notice: string) => notice.replace(/\s+/g, ' ')
