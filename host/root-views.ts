import { AppRegistry } from 'react-native-web';

const MAIN = 'plim-canvas';
const TOASTS = 'plim-toast-window';

/** Touches reach the window of toasts only where a view asks for them; all others pass below. */
const toastWindowStyle = `
  #${TOASTS}, #${TOASTS} * { pointer-events: none !important; }
  #${TOASTS} [id='plim-touch-capture'], #${TOASTS} [id='plim-touch-capture'] * {
    pointer-events: auto !important;
  }
`;

/** Shows the root views that the script has registered, the window of toasts above the main one. */
export function showRootViews(): void {
  const style = document.createElement('style');
  style.textContent = toastWindowStyle;
  document.head.append(style);
  const registered = AppRegistry.getAppKeys();
  for (const name of [MAIN, TOASTS].filter((name) => registered.includes(name))) {
    const rootTag = document.createElement('div');
    rootTag.id = name;
    rootTag.style.cssText = 'position: fixed; inset: 0; display: flex';
    document.body.append(rootTag);
    AppRegistry.runApplication(name, { rootTag });
  }
}
