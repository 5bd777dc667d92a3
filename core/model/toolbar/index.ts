/*
 * Bundles the toolbar's modules under two names for importers.
 */
import * as ToolbarUtils from './configs';
import * as Toolbar from './toolbar';

export { Toolbar, ToolbarUtils };
