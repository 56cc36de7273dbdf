import { BackHandler } from 'react-native';

/** Links reach the device's app through `+native-intent`, the first one too. */
export const openingAddress = (): string | null => null;

export const exitApp = (): void => BackHandler.exitApp();

/** Only a browser has other tabs, in which someone else may sign in. */
export function startAnew(): void {}

/**
 * From now on an error that no screen catches, as in a press or a timer, is reported only. React Native would end all of
 * the app's code over it, and a release build would then stand there as an empty window.
 */
export function outliveErrors(): void {
  const report = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error) => report(error, false));
}

/** Gets going again after a screen has crashed. */
export const recover = (redraw: () => void): void => redraw();
