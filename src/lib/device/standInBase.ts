import { getBundleOrigin } from 'expo/internal/bundle-origin';

/** Where the stand-in backend listens: on the machine that serves the app's code, to Expo Go or a debug build. */
export function standInBase(port = '4000'): string {
  const origin = getBundleOrigin();
  return `http://${origin ? new URL(origin).hostname : 'localhost'}:${port}`;
}
