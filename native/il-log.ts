import { nativeModule } from './lookup';

/** The native logger of iPhones. */
export interface ILLog {
  record(text: string): void;
}

export const ilLog = nativeModule('ILLog');
