import { globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { changeChunkTables, CHUNK_FOLDER } from './chunkTables.ts';

/** A screen may load this much code that it does not use, if that saves a request. */
const BYTES_A_REQUEST = 10_000;

interface Group {
  urls: string[];
  size: number;
  /** The modules of the parts that need it. */
  users: Set<string>;
}

function worthJoining(one: Group, other: Group): number {
  const together = one.users.intersection(other.users).size;
  const wasted = (one.users.size - together) * other.size + (other.users.size - together) * one.size;
  return together * BYTES_A_REQUEST - wasted;
}

const join = (one: Group, other: Group): Group => ({
  urls: [...one.urls, ...other.urls],
  size: one.size + other.size,
  users: one.users.union(other.users),
});

/** Joins the smallest with the one that suits it best, until nothing is gained by it. */
function joinSmall(chunks: Group[]): Group[] {
  const left = [...chunks];
  const done: Group[] = [];
  while (left.length > 0) {
    left.sort((a, b) => b.size - a.size);
    const smallest = left.pop()!;
    const worth = left.map((other) => worthJoining(smallest, other));
    const most = Math.max(...worth);
    if (most > 0) left.push(join(smallest, ...(left.splice(worth.indexOf(most), 1) as [Group])));
    else done.push(smallest);
  }
  return done;
}

/** Writes several chunks into one. Only the last keeps its end, which tells the loader that all modules are there. */
function writeTogether(files: string[], joined: string): void {
  const sections = [];
  const end = '\n(function(){var s=typeof document';
  let code = '';
  for (const [index, file] of files.entries()) {
    const part = readFileSync(file, 'utf8');
    const firstLine = code.split('\n').length - 1;
    for (const { offset, map } of JSON.parse(readFileSync(`${file}.map`, 'utf8')).sections) {
      sections.push({ offset: { line: firstLine + offset.line, column: offset.column }, map });
    }
    code += index < files.length - 1 ? part.slice(0, part.lastIndexOf(end) + 1) : part;
    rmSync(file);
    rmSync(`${file}.map`);
  }
  writeFileSync(joined, code);
  writeFileSync(`${joined}.map`, JSON.stringify({ version: 3, sections }));
}

/**
 * The bundler makes a chunk of whatever modules the same screens share, so that a staff screen would come
 * in seventy files of half a kilobyte. Each costs a browser more than the code in it.
 */
export function joinChunks(dist: string): void {
  const scripts = globSync(path.join(dist, CHUNK_FOLDER, '*.js'));
  const usersOf = new Map<string, Set<string>>();
  for (const file of scripts) {
    changeChunkTables(readFileSync(file, 'utf8'), (table) => {
      for (const [user, urls] of Object.entries(table)) {
        for (const url of urls) usersOf.set(url, (usersOf.get(url) ?? new Set()).add(user));
      }
      return '';
    });
  }

  const fileOf = (url: string) => path.join(dist, url);
  const chunks = [...usersOf].map(([url, users]) => ({
    urls: [url],
    size: readFileSync(fileOf(url)).length,
    users,
  }));
  const joinedUrl = new Map<string, string>();
  for (const { urls } of joinSmall(chunks)) {
    if (urls.length === 1) continue;
    // A screen's own name, if there is one, tells in the browser's tools what is loaded.
    const joined = urls.find((url) => !url.includes('__shared-')) ?? urls[0]!;
    writeTogether(urls.map(fileOf), fileOf(joined));
    urls.forEach((url) => joinedUrl.set(url, joined));
  }

  for (const file of globSync(path.join(dist, CHUNK_FOLDER, '*.js'))) {
    const code = readFileSync(file, 'utf8');
    const changed = changeChunkTables(code, (table) =>
      JSON.stringify(
        Object.fromEntries(
          Object.entries(table).map(([user, urls]) => [
            user,
            [...new Set(urls.map((url) => joinedUrl.get(url) ?? url))],
          ]),
        ),
      ),
    );
    if (changed !== code) writeFileSync(file, changed);
  }
}
