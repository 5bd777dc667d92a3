import { Provider } from 'react-redux';
import { ToastStack } from './kit';
import { PadRoot } from './root/pad-root';
import { store } from './root/store';

/** The tablet's interface. */
export function PadApp() {
  return (
    <Provider store={store}>
      <PadRoot />
    </Provider>
  );
}

/** The window that lies over the application and shows its toasts. */
export function PadToastRoot() {
  return (
    <Provider store={store}>
      <ToastStack />
    </Provider>
  );
}
