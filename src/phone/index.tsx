/*
 * Wraps the phone's root in the Redux provider with its store.
 */
import { Provider } from 'react-redux';
import { PhoneRoot } from './root/phone-root';
import { store } from './root/store';

/** The phone's interface. */
export function PhoneApp() {
  return (
    <Provider store={store}>
      <PhoneRoot />
    </Provider>
  );
}
