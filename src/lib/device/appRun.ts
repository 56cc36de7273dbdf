import { BackHandler } from 'react-native';

/** Links reach the device's app through `+native-intent`, the first one too. */
export const openingAddress = (): string | null => null;

export const exitApp = (): void => BackHandler.exitApp();

/** Only a browser has other tabs, in which someone else may sign in. */
export function startAnew(): void {}

/**
 * Makes an error that no screen catches, as in a press or a timer, end in a report only. React Native would stop the
 * app over one, and a release build would then show an empty window.
 */
export function outliveErrors(): void {
  const report = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error) => report(error, false));
}

/** Gets going again after a screen has crashed. */
export const recover = (redraw: () => void): void => redraw();
