import Constants from 'expo-constants';

/** Where the stand-in backend listens: on the machine that serves the app's code. */
export function standInBase(port = '4000'): string {
  const host = Constants.expoConfig?.hostUri?.split(':')[0] ?? 'localhost';
  return `http://${host}:${port}`;
}
