import { storyOf } from '#features/spirit/tiles/spirit.pieces'

/** The words of the story page. */
export default () => storyOf({ x: 487, y: 420 }).node
