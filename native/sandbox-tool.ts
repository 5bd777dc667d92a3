import { nativeModule } from './lookup';

export interface SandBoxTool {
  /** Opens a viewer of the application's files. */
  openSandBoxEntry(): void;
}

export const sandBoxTool = nativeModule('SandBoxTool');
