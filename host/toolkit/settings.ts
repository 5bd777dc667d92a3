/** The system's settings of the application: nobody manages a browser page, so there are none. */
export const Settings = {
  get: (_key: string): unknown => undefined,
  set(_settings: Readonly<Record<string, unknown>>) {},
  watchKeys: (_keys: string | readonly string[], _callback: () => void) => 0,
  clearWatch(_watchId: number) {},
};
