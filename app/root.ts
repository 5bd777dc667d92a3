import { Platform } from 'react-native';
import { PadApp } from '#pad';
import { PhoneApp } from '#phone';
import { checkForScriptUpdate } from './script-update';

export const isIPad = Platform.OS === 'ios' && Platform.isPad;

checkForScriptUpdate();

/** Tablets other than iPads get the phone's interface too. */
export const AppRoot = isIPad ? PadApp : PhoneApp;
