import { cpSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

import { sourceMapsOf } from '../e2e/support/sourceMaps.ts';
import { run } from './shell.ts';

const appDir = process.argv[2] ?? 'dist';
const sourceMaps = sourceMapsOf(appDir);

console.log(`Building the browser app into ${appDir}/ ...`);
run(`expo export --platform web --source-maps --output-dir "${appDir}"`, { quiet: true });

// The source maps tell the check of the first screen where its bytes come from; they are not for serving.
rmSync(sourceMaps, { recursive: true, force: true });
for (const map of globSync(`${appDir}/**/*.js.map`)) {
  const script = map.replace(/\.map$/, '');
  cpSync(map, path.join(sourceMaps, path.basename(map)));
  rmSync(map);
  writeFileSync(script, readFileSync(script, 'utf8').replace(/^\/\/# sourceMappingURL=.*$/m, ''));
}

// Compressed once, here, and not by the server at every request.
for (const file of globSync(`${appDir}/**/*.{js,ttf}`)) {
  writeFileSync(`${file}.gz`, gzipSync(readFileSync(file), { level: 9 }));
}
