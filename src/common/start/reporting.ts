/*
 * Connects the logger to the log that the native side keeps and, in production, to the crash
 * reporter as well. `initialize` picks the handlers once; in production, errors pass through
 * `reportError` and other lines through `leaveBreadcrumb`, and both write to the native log before
 * they call the reporter.
 */
import { Log, type LogContext } from '#core';
import { plimModule } from '#native/plim';
import { crashReporter } from '#native/services/crash-reporter';
import { isProduction } from '../build-flags';
import { deviceInfo } from '../device-info';

/** The context of errors that were logged without naming one. */
const SCRIPT_CONTEXT = 'script';

/** From here on the logger keeps what it prints and, in production, reports it. */
export function initialize(): void {
  if (!isProduction) {
    Log.configure({
      isProduction,
      errorHandler: (error) => plimModule.persistentErrorLog(String(error)),
      infoHandler: (text) => plimModule.persistentInfoLog(text),
    });
    return;
  }
  // The handlers call the reporter, so it is started before the logger can reach them.
  crashReporter.start();
  Log.configure({ isProduction, errorHandler: reportError, infoHandler: leaveBreadcrumb });
  Log.info('Crash reporter started, application version', deviceInfo.appVersion);
}

/** Whose device crash reports come from. */
export function setUserInfo(userId: string, name: string, email: string): void {
  // The reporter takes the email before the name; as both are strings, the compiler wouldn't
  // notice a swap.
  if (isProduction) crashReporter.setUser(userId, email, name);
}

function reportError(error: Error, context?: LogContext): void {
  if (!error.message) leaveBreadcrumb('Notify error with message undefined');
  plimModule.persistentErrorLog(String(error));
  const report = { name: error.name, message: error.message, stack: error.stack };
  if (!context) {
    crashReporter.notify(report);
    return;
  }
  // A context of just `{ component }` is reported as "script" with the component as metadata.
  const { name = SCRIPT_CONTEXT, ...metadata } = context;
  crashReporter.notify({ ...report, context: name, metadata });
}

function leaveBreadcrumb(message: string): void {
  plimModule.persistentInfoLog(message);
  crashReporter.leaveBreadcrumb('LOG INFO', { type: 'log', message });
}
