import { existsSync } from 'node:fs';
import path from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe'];
const MAC_CHROME = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

const onPath = (names: string[]) =>
  names.flatMap((name) =>
    (process.env.PATH ?? '').split(path.delimiter).map((folder) => path.join(folder, name)),
  );

/** The browser that `CHROME_PATH` names, else the first Chromium or Chrome on the PATH. */
export function findBrowser(): string | undefined {
  return process.env.CHROME_PATH || [...onPath(NAMES), MAC_CHROME].find((file) => existsSync(file));
}

/** Takes less than half the processor time, but has no microphone or camera. */
export function findHeadlessShell(): string | undefined {
  return process.env.CHROME_PATH
    ? undefined
    : onPath(['chromium-headless-shell']).find((file) => existsSync(file));
}

export const BROWSER_ARGS = [
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--no-first-run',
  // A microphone that beeps and a camera with a test picture. Walks that do not grant them see the refusal.
  '--use-fake-device-for-media-stream',
];

export const PHONE = { width: 390, height: 844 };
export const TABLET = { width: 1100, height: 800 };
