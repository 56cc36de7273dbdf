import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { test } from 'node:test';

import { CHUNK_FOLDER, type ChunkTable } from './chunkTables.ts';
import { joinChunks } from './joinChunks.ts';
import { nameScripts } from './nameScripts.ts';

/** A build as the bundler leaves it: two screens share a chunk, and a staff screen loads one of the two itself. */
function build(words: string): Record<string, string> {
  const dist = mkdtempSync(path.join(tmpdir(), 'build-'));
  const folder = path.join(dist, CHUNK_FOLDER);
  mkdirSync(folder, { recursive: true });
  function write(name: string, code: string): string {
    const file = `${name}-${createHash('md5').update(code).digest('hex')}.js`;
    writeFileSync(path.join(folder, file), `${code}\n(function(){var s=typeof document;})();`);
    writeFileSync(path.join(folder, `${file}.map`), '{"sections":[]}');
    return CHUNK_FOLDER + file;
  }
  const table = (paths: Record<string, string[]>) => `load({"paths":${JSON.stringify(paths)}});`;

  const shared = write(`__shared-${'0'.repeat(16)}`, '"shared";');
  const replay = write('replay', '"a replay of the lesson";');
  const contract = write('contract', `"${words}";`);
  const staff = write('staff', table({ 5: [shared, replay] }));
  const entry = write('entry', table({ 6: [shared, contract], 7: [staff] }));
  writeFileSync(path.join(dist, 'index.html'), `<script src="${entry}"></script>`);

  joinChunks(dist);
  nameScripts(dist);
  const files = readdirSync(folder).filter((file) => file.endsWith('.js'));
  const scripts = files.map((file) => [file, readFileSync(path.join(folder, file), 'utf8')]);
  rmSync(dist, { recursive: true });
  return Object.fromEntries(scripts);
}

test('two versions that differ in one text have no script of one name with different content', () => {
  const [before, after] = [build('a contract of many words'), build('a contract')];
  const common = Object.keys(after).filter((file) => file in before);
  assert.deepEqual(
    common.filter((file) => after[file] !== before[file]),
    [],
  );

  const named = Object.values(after).flatMap((code) => {
    let urls: string[] = [];
    new Function('load', code)(({ paths }: { paths: ChunkTable }) => (urls = Object.values(paths).flat()));
    return urls.map((url) => path.basename(url));
  });
  assert.equal(named.length, 3);
  assert.deepEqual(
    named.filter((file) => !(file in after)),
    [],
  );
});
