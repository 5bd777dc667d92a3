/** Tells a report where a line came from; `name` is the place, the rest is shown as details. */
export interface LogContext {
  name: string;
  [detail: string]: unknown;
}

export interface LogConfiguration {
  isProduction: boolean;
  errorHandler?: (error: Error, context?: LogContext) => void;
  infoHandler?: (text: string) => void;
}

/** What a logger reads of a view that reports about itself. */
export interface LoggedComponent {
  props?: object;
  state?: object;
}

/**
 * The logger of the whole system. Until start-up configures it, it only prints; afterwards
 * information and errors also go to the handlers that keep or report them.
 */
export class LogT {
  private configuration?: LogConfiguration;
  private readonly context?: LogContext;

  constructor(configuration?: LogConfiguration, context?: LogContext) {
    this.configuration = configuration;
    this.context = context;
  }

  get _isProduction(): boolean {
    return this.configuration?.isProduction === true;
  }

  /** Reaches this logger only; those derived from it earlier keep what they had. */
  configure({ isProduction, errorHandler, infoHandler }: LogConfiguration): void {
    this.configuration = { isProduction, errorHandler, infoHandler };
  }

  withComponent(component?: LoggedComponent): LogT {
    const name = component ? componentName(component) : '';
    const details = component && {
      name,
      props: { ...component.props },
      state: { ...component.state },
    };
    return new LogT(this.configuration, { ...this.context, name, component: details ?? null });
  }

  withContext(name: string): LogT {
    return new LogT(this.configuration, { ...this.context, name });
  }

  debug(...values: unknown[]): void {
    if (!this._isProduction) console.debug('[D]', ...values);
  }

  debugError(...values: unknown[]): void {
    if (!this._isProduction) console.error('[E]', ...values);
  }

  info(...values: unknown[]): void {
    console.info('[I]', ...values);
    attempt(() => this._reportInfo(values.map(textOf).join(' ')));
  }

  error(...values: unknown[]): void {
    console.error('[E]', ...values);
    attempt(() => this._reportError(reportOf(values)));
  }

  /** For errors that would only repeat what is reported elsewhere. */
  errorNR(...values: unknown[]): void {
    console.error('[E]', ...values);
  }

  _reportError(error: Error): void {
    this.configuration?.errorHandler?.(error, this.context);
  }

  _reportInfo(text: string): void {
    this.configuration?.infoHandler?.(text);
  }
}

export const Log = new LogT();

/** Whoever logs something goes on, whatever becomes of the report. */
function attempt(report: () => void): void {
  try {
    report();
  } catch (error) {
    console.error('[E]', error);
  }
}

function componentName(component: LoggedComponent): string {
  const type = component.constructor as { __NAME__?: string; name: string };
  return type.__NAME__ ?? type.name;
}

function textOf(value: unknown): string {
  return value === undefined || value === null ? '' : String(value);
}

function reportOf(values: unknown[]): Error {
  const error = values.find((value) => value instanceof Error);
  if (error && values.length === 1) return error.message ? error : withMessage(error, '');
  const text = values.map(textOf).join(':');
  return error ? withMessage(error, text) : callerError(text);
}

/** Some errors, an aborted request's among them, don't let their message be replaced. */
function withMessage(error: Error, message: string): Error {
  try {
    error.message = message;
  } catch {
    // A new error takes its place below.
  }
  if (error.message === message) return error;
  return Object.assign(new Error(message), { stack: error.stack });
}

/** An error whose stack begins where `error` was called. */
function callerError(message: string): Error {
  const error = new Error(message);
  Error.captureStackTrace?.(error, LogT.prototype.error);
  return error;
}
