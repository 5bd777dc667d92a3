type BackPressHandler = () => boolean | null | undefined;

const handlers: BackPressHandler[] = [];

/** The hardware back button, for which the page takes the Escape key. */
export const BackHandler = {
  addEventListener(_event: 'hardwareBackPress', handler: BackPressHandler) {
    handlers.push(handler);
    return {
      remove() {
        const index = handlers.indexOf(handler);
        if (index >= 0) handlers.splice(index, 1);
      },
    };
  },
  exitApp() {},
};

/** The handler added last is asked first; the first that answers `true` has consumed the press. */
export function pressBack(): boolean {
  return handlers.toReversed().some((handler) => handler() === true);
}
