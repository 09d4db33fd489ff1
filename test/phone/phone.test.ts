import { lookAtAll } from './lookAtAll'

// One of the smallest long phones.
lookAtAll(800, 360)
