import assert from 'node:assert/strict';
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { run } from './shell.ts';

/** Generates the native project in a scratch folder, and gives its manifest. */
async function manifestFor(apiBase: string): Promise<string> {
  const scratch = mkdtempSync(path.join(tmpdir(), 'ralvo-prebuild-'));
  try {
    for (const entry of ['package.json', 'app.config.ts', 'assets']) {
      cpSync(entry, path.join(scratch, entry), { recursive: true });
    }
    symlinkSync(path.resolve('node_modules'), path.join(scratch, 'node_modules'), 'junction');
    await run('expo prebuild --platform android --no-install', {
      cwd: scratch,
      env: { EXPO_PUBLIC_API_BASE: apiBase },
      quiet: true,
    });
    return readFileSync(path.join(scratch, 'android/app/src/main/AndroidManifest.xml'), 'utf8');
  } finally {
    rmSync(scratch, { recursive: true, force: true });
  }
}

export async function checkAndroidProject(): Promise<void> {
  for (const [apiBase, expected] of [
    ['https://api.example.com', 'false'],
    ['http://192.168.1.20:4000', 'true'],
  ] as const) {
    const cleartext = /android:usesCleartextTraffic="(\w+)"/.exec(await manifestFor(apiBase))?.[1];
    assert.equal(cleartext, expected, `For ${apiBase} the manifest has usesCleartextTraffic="${cleartext}"`);
  }
}
