import { lookAtAll } from './lookAtAll'

// A small phone of the design's own shape.
lookAtAll(667, 375)
