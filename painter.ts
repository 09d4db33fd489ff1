// Runs in workers: paints what the art families describe.
import './assets/art/launch'
import { artLoader } from './assets/art/loader'
import { fonts } from './bundles/fonts'
import { servePaints } from './engine/render/painting/painter'

// The name of a built file changes with what it paints; while developing there is no such name.
servePaints(fonts, artLoader, location.search ? '' : location.pathname)
