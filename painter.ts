// Runs in workers: paints what the art families describe.
import './assets/art'
import { servePaints } from '#engine/render/paintWorkers'
import { loadWorld } from './assets/art/world'

void servePaints(loadWorld())
