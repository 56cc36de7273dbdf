import { nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';

/** The version of the running code, which an update over the air can raise; else that of the installed package. */
export const appVersion = Constants.expoConfig?.version || nativeApplicationVersion || '';
