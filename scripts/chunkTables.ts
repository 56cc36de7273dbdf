export const CHUNK_FOLDER = '/_expo/static/js/web/';

/** For each part that is loaded when it is needed, by its module's number: the addresses of its chunks. */
export type ChunkTable = Record<string, string[]>;

/** Rewrites the tables that the bundler writes into the chunks from which such parts are loaded. */
export const changeChunkTables = (code: string, change: (table: ChunkTable) => string) =>
  code.replace(/(?<="paths":)\{"\d+":\["\/_expo\/static\/js\/web\/[^}]+\}(?=\}\);$)/gm, (table) =>
    change(JSON.parse(table)),
  );
