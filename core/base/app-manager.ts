export const Apps = { WEB: 'web', TV: 'tv', PAD: 'pad', PHONE: 'phone' } as const;
export type Apps = (typeof Apps)[keyof typeof Apps];

class AppManager {
  private app: Apps = Apps.TV;

  setApp(app: Apps): void {
    this.app = app;
  }

  getApp(): Apps {
    return this.app;
  }

  isMobile(): boolean {
    return this.app === Apps.PHONE || this.app === Apps.PAD;
  }
}

/** Which interface runs; each root says so once it is shown. */
export const appManager = new AppManager();
