import { nativeModule } from '../lookup';

export interface CrashReport {
  readonly name: string;
  readonly message: string;
  readonly stack?: string;
  /** What the application was doing. */
  readonly context?: string;
  readonly metadata?: Readonly<Record<string, unknown>>;
}

export interface CrashReporter {
  /** The settings stand in the configuration of the native application. */
  start(): void;
  notify(report: CrashReport): void;
  leaveBreadcrumb(name: string, metadata: Readonly<Record<string, unknown>>): void;
  setUser(userId: string, email: string, name: string): void;
}

export const crashReporter = nativeModule('CrashReporter');
