// Runs in workers: paints what the art families describe.
import './assets/art/launch'
import { servePaints } from '#engine/render/painter'
import { lessons } from './assets/art/lessons'
import { fonts } from './bundles/fonts'

servePaints(fonts, lessons)
