/*
 * Wraps `fetch` outside production before anything below can use it, then calls the two
 * initializers, and registers the root components last, the second one on iPads alone.
 */
import { AppRegistry } from 'react-native';
import { isProduction } from '#common/build-flags';
import { networkInterceptor } from '#common/network/network-monitor';
import { initialize } from '#common/start/reporting';
import { rudderInitialize } from '#core';
import { PadToastRoot } from '#pad';
import { AppRoot, isIPad } from './root';

if (!isProduction) globalThis.fetch = networkInterceptor.intercept(globalThis.fetch);
initialize();
rudderInitialize();
AppRegistry.registerComponent('plim-canvas', () => AppRoot);
if (isIPad) AppRegistry.registerComponent('plim-toast-window', () => PadToastRoot);
