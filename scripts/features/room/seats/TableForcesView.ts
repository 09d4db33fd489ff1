import { TableBaseView } from './TableBaseView'

/** All players stand side by side, against the monsters. */
export class TableForcesView extends TableBaseView {}
