import { BackHandler } from 'react-native';

/** Links reach the device's app through `+native-intent`, the first one too. */
export const openingAddress = (): string | null => null;

export const exitApp = (): void => BackHandler.exitApp();

/** Only a browser has other tabs, in which someone else may sign in. */
export function startAnew(): void {}

/** Gets going again after a screen has crashed. */
export const recover = (redraw: () => void): void => redraw();
