export * as ToolbarUtils from './configs';
export * as Toolbar from './toolbar';
