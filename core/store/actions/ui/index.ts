import { canvas } from './canvas';
import { dialogs } from './dialogs';
import { home } from './home';
import { popups } from './popups';
import { settings } from './settings';

/** What the interface shows, and how device and settings stand. */
export const ui = { ...home, ...canvas, ...dialogs, ...popups, ...settings };
