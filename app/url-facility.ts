import { setupURLPolyfill } from 'react-native-url-polyfill';

/** The native toolkit's own `URL` cannot take an address apart. */
setupURLPolyfill();
