import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import path from 'node:path';
import { brotliCompressSync } from 'node:zlib';

import { settings } from '../../backend/settings.ts';
import { sourceMapsOf } from '../testing/sourceMaps.ts';
import { expect, PEOPLE, test, text } from '../testing/test.ts';

// Counted in brotli, which every browser takes over https.
const MOST_SENT = 330_000;
const MOST_SENT_IN_ALL = 420_000;
const MOST_PARSED = 1_800_000;

/** The kB of each package and folder when last recorded; `npx playwright test -c e2e speed -u` records anew. */
const RECORD = path.join(import.meta.dirname, 'firstScreen.json');
const SOURCE_MAPS = sourceMapsOf(settings.appDir);

interface Script {
  name: string;
  code: string;
}

const originOf = (source: string) =>
  /.*node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(source)?.[1] ??
  /src(?:\/[^/.?]+){1,2}/.exec(source)?.[0] ??
  'other';

/** The bundler writes one module a line, so the middle of a line is enough to find out where it comes from. */
function kilobytesByOrigin(scripts: Script[]): Record<string, number> {
  const bytes = new Map<string, number>();
  for (const { name, code } of scripts) {
    const mapFile = path.join(SOURCE_MAPS, `${name}.map`);
    const map = existsSync(mapFile) ? new SourceMap(JSON.parse(readFileSync(mapFile, 'utf8'))) : null;
    code.split('\n').forEach((line, index) => {
      const entry = map?.findEntry(index, line.length >> 1);
      const origin = entry && 'originalSource' in entry ? originOf(entry.originalSource ?? '') : 'other';
      bytes.set(origin, (bytes.get(origin) ?? 0) + Buffer.byteLength(line));
    });
  }
  const sizes = [...bytes].map(([origin, size]) => [origin, Math.round(size / 1000)] as const);
  return Object.fromEntries(sizes.filter(([, size]) => size > 0).toSorted((a, b) => b[1] - a[1]));
}

function whatGrew(sizes: Record<string, number>): string {
  const recorded: Record<string, number> = JSON.parse(readFileSync(RECORD, 'utf8'));
  const grown = Object.entries(sizes)
    .map(([origin, size]) => ({ origin, growth: size - (recorded[origin] ?? 0) }))
    .filter(({ growth }) => growth > 1)
    .toSorted((a, b) => b.growth - a.growth);
  return grown.map(({ origin, growth }) => `${origin} +${growth} kB`).join(', ') || 'nothing';
}

test('the first screen sends no more bytes than allowed', async ({ page, signIn }, { config }) => {
  await signIn(PEOPLE.regular);
  // The browser is never idle here, so nothing is fetched ahead: the screen must work with what is counted.
  await page.addInitScript('window.requestIdleCallback = () => 0');
  const loading: Promise<Script>[] = [];
  // The page does not see the browser's request for the favicon, so it is added here.
  const others = [page.request.get('/favicon.ico').then((reply) => reply.body())];
  page.on('response', (reply) => {
    const { pathname } = new URL(reply.url());
    const type = reply.request().resourceType();
    const isFeedPicture = ['image', 'media'].includes(type) && !pathname.startsWith('/assets/');
    if (type === 'script') {
      loading.push(
        reply.text().then((code) => ({ name: decodeURIComponent(path.basename(pathname)), code })),
      );
    } else if (!isFeedPicture) {
      others.push(reply.body());
    }
  });
  await page.goto('/', { waitUntil: 'networkidle' });
  await expect(text(page, '发现')).toBeVisible();

  const scripts = await Promise.all(loading);
  const sent = scripts.reduce((sum, { code }) => sum + brotliCompressSync(code).length, 0);
  const sentInAll = (await Promise.all(others)).reduce(
    (sum, body) => sum + brotliCompressSync(body).length,
    sent,
  );
  const parsed = scripts.reduce((sum, { code }) => sum + Buffer.byteLength(code), 0);
  const sizes = kilobytesByOrigin(scripts);
  if (config.updateSnapshots === 'changed') writeFileSync(RECORD, `${JSON.stringify(sizes, null, 2)}\n`);

  const report = `${scripts.length} scripts, ${sent} bytes sent, ${parsed} parsed; ${sentInAll} with all other files. Grown: ${whatGrew(sizes)}`;
  console.log(`First screen: ${report}`);
  expect(sent, report).toBeLessThanOrEqual(MOST_SENT);
  expect(sentInAll, report).toBeLessThanOrEqual(MOST_SENT_IN_ALL);
  expect(parsed, report).toBeLessThanOrEqual(MOST_PARSED);
});
