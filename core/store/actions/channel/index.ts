import { boardWork } from './board-work';
import { boards } from './boards';
import { folders } from './folders';

/** The channels of the side list, the boards of the active one, and the open board. */
export const channel = { ...folders, ...boards, ...boardWork };
