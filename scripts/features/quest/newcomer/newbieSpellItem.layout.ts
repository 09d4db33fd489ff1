import { label, sprite } from '#engine'

/** The name of a skill; whoever writes it gives the plate its width. */
export default () => sprite('spell', { picture: 'kit/chip', w: 138, h: 40 }, label('Label', { size: 20 })).node
