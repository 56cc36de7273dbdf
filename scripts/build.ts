import { cpSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

import { run } from './shell.ts';

console.log('Building the browser app into dist/ ...');
run('expo export --platform web --source-maps', { quiet: true });

// The source maps tell the check of the first screen where its bytes come from; they are not for serving.
rmSync('.cache/source-maps', { recursive: true, force: true });
for (const map of globSync('dist/**/*.js.map')) {
  const script = map.replace(/\.map$/, '');
  cpSync(map, path.join('.cache/source-maps', path.basename(map)));
  rmSync(map);
  writeFileSync(script, readFileSync(script, 'utf8').replace(/^\/\/# sourceMappingURL=.*$/m, ''));
}

// Compressed once, here, and not by the server at every request.
for (const file of globSync('dist/**/*.{js,ttf}')) {
  writeFileSync(`${file}.gz`, gzipSync(readFileSync(file), { level: 9 }));
}
