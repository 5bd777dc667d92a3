import { ilLog } from '#native/il-log';

/** The native log of iPhones; other phones have none. */
export const ILLog = {
  record(message: string): void {
    if (PHONE__IOS__) ilLog.record(message);
  },
};
