import { globSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { changeChunkTables, CHUNK_FOLDER, type ChunkTable } from './chunkTables.ts';

// Hashes do not compress, and the bundler's names carry 32 or 48 digits. Ten tell the chunks apart.
const shorten = (text: string) =>
  text.replace(/(?:__shared-[\da-f]{16}-|(?<=-))([\da-f]{10})[\da-f]{22}\.js/g, '$1.js');

/** An expression that gives the same table, with each chunk named once. */
function pack(table: ChunkTable): string {
  const urls = [...new Set(Object.values(table).flat())];
  const names = urls.map((url) => url.slice(CHUNK_FOLDER.length, -'.js'.length));
  const rows = Object.entries(table).map(([id, chunks]) => [
    Number(id),
    ...chunks.map((url) => urls.indexOf(url)),
  ]);
  const unpack = `(n,t)=>Object.fromEntries(t.map(([id,...c])=>[id,c.map(i=>"${CHUNK_FOLDER}"+n[i]+".js")]))`;
  return `(${unpack})(${JSON.stringify(names)},${JSON.stringify(rows)})`;
}

/**
 * The first script lists, for every route, the address of every chunk that the route needs. As the
 * bundler writes it, that table grows by more than a kilobyte a route.
 */
export function shortenChunkNames(dist: string): void {
  const page = path.join(dist, 'index.html');
  writeFileSync(page, shorten(readFileSync(page, 'utf8')));
  for (const file of globSync(path.join(dist, CHUNK_FOLDER, '*'))) {
    if (file.endsWith('.js')) {
      writeFileSync(file, changeChunkTables(shorten(readFileSync(file, 'utf8')), pack));
    }
    renameSync(file, shorten(file));
  }
}
