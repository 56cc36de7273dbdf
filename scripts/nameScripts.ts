import { createHash } from 'node:crypto';
import { globSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { changeChunkTables, CHUNK_FOLDER, type ChunkTable } from './chunkTables.ts';

/** Hashes do not compress, and the bundler's carry 32 or 48 digits. Ten tell the scripts apart. */
const hashOf = (text: string) => createHash('sha256').update(text).digest('hex').slice(0, 10);

const holdsTable = (code: string) => changeChunkTables(code, () => '') !== code;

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
 * Names each script by what is in it, once nothing in it changes any more. Browsers keep a script for a year, so two
 * versions of the app must not use one name for different content: the old script would ask for chunks that are gone.
 * Scripts with tables name each other, and so are named by the content of all scripts.
 *
 * The names are short, since the first script lists, for every route, the address of every chunk that the route needs.
 * As the bundler writes it, that table grows by more than a kilobyte a route.
 */
export function nameScripts(dist: string): void {
  const folder = path.join(dist, CHUNK_FOLDER);
  const codeOf = new Map(
    globSync('*.js', { cwd: folder })
      .toSorted()
      .map((name) => [name, readFileSync(path.join(folder, name), 'utf8')]),
  );
  const everything = [...codeOf.values()].join('');
  const named = new Map(
    codeOf.entries().map(([name, code]) => {
      const hash = hashOf(holdsTable(code) ? name + everything : code);
      return [name, name.replace(/(__shared-[\da-f]{16}-)?[\da-f]{32}(?=\.js$)/, hash)];
    }),
  );
  const rename = (text: string) => text.replace(/[^"/]+\.js(?=")/g, (name) => named.get(name) ?? name);

  const page = path.join(dist, 'index.html');
  writeFileSync(page, rename(readFileSync(page, 'utf8')));
  for (const [name, code] of codeOf) {
    const file = path.join(folder, name);
    const renamed = path.join(folder, named.get(name)!);
    writeFileSync(
      file,
      changeChunkTables(code, (table) => pack(JSON.parse(rename(JSON.stringify(table))))),
    );
    renameSync(file, renamed);
    renameSync(`${file}.map`, `${renamed}.map`);
  }
}
