import { nativeModule } from './lookup';

/** The system's share sheet. */
export interface PadTool {
  shareLink(link: string): Promise<unknown>;
  /** Answers "success" once the file is shared, and any other text when the user gives up. */
  sharePdfFile(path: string): Promise<string>;
  dismissTopShareController(): void;
}

export const padTool = nativeModule('PadTool');
