import { eventSource, nativeModule } from './lookup';

export interface AppleCredential {
  readonly authorizationCode: string;
  readonly name: string;
}

export interface AuthTool {
  /** Opens the sign-in browser; the outcome arrives as a link. */
  authWithUrl(url: string): void;
  closeAuthView(): void;
  /** Fails when the user refuses or gives up. */
  authWithApple(): Promise<AppleCredential>;
  /** The outcome arrives as a link with a `code`. */
  authWithWechat(): void;
  /** A token with which the service checks that the device is genuine. */
  checkDevice(): Promise<string>;
  getDeviceUUID(): Promise<string>;
  deleteCookies(): void;
}

export interface AuthEvents {
  /** The user closed the sign-in browser. */
  'native:safariViewControllerDidFinish': undefined;
}

export const authTool = nativeModule('AuthTool');
export const authEvents = eventSource<AuthEvents>('AuthTool');
