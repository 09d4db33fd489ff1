import { TableBaseView } from './TableBaseView'

/** Up to eight players whose sides are secret. */
export class TableZszbView extends TableBaseView {}
