// Runs in workers: paints what the art families describe.
import { servePaints } from '#engine/render/paintWorkers'

import.meta.glob('./assets/art/index.ts', { eager: true })
void servePaints()
