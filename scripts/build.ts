import { globSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzipSync } from 'node:zlib';

import { sourceMapsOf } from '../e2e/testing/sourceMaps.ts';
import { joinChunks } from './joinChunks.ts';
import { nameScripts } from './nameScripts.ts';
import { run } from './shell.ts';

const appDir = process.argv[2] ?? 'dist';
const sourceMaps = sourceMapsOf(appDir);

console.log(`Building the browser app into ${appDir}/ ...`);
await run(`expo export --platform web --source-maps --output-dir "${appDir}"`, { quiet: true });

joinChunks(appDir);
nameScripts(appDir);

// The icon font would otherwise be asked for only once the first screen has been laid out without it.
const [iconFont] = globSync('assets/**/icons.*.woff2', { cwd: appDir });
const preload = `<link rel="preload" href="/${iconFont}" as="font" crossorigin />`;
const page = path.join(appDir, 'index.html');
writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${preload}</head>`));

// Has Chromium compile a script while it arrives, off the main thread, and not function by function as the
// screen is drawn. That takes a third off the main thread's work at the start.
const COMPILE_HINT = '//# allFunctionsCalledOnLoad\n';

// The source maps tell the check of the first screen where its bytes come from; they are not for serving.
rmSync(sourceMaps, { recursive: true, force: true });
mkdirSync(sourceMaps, { recursive: true });
for (const file of globSync(`${appDir}/**/*.js.map`)) {
  const script = file.replace(/\.map$/, '');
  writeFileSync(
    script,
    COMPILE_HINT + readFileSync(script, 'utf8').replace(/^\/\/# sourceMappingURL=.*$/m, ''),
  );
  const map = JSON.parse(readFileSync(file, 'utf8'));
  for (const { offset } of map.sections) offset.line += 1;
  writeFileSync(path.join(sourceMaps, path.basename(file)), JSON.stringify(map));
  rmSync(file);
}

// Compressed once, here, and not by the server at every request. Brotli is a fifth smaller, but a
// browser takes it only over https or from its own machine.
await Promise.all(
  globSync(`${appDir}/**/*.{js,ttf,ico}`).map(async (file) => {
    const content = readFileSync(file);
    writeFileSync(`${file}.gz`, gzipSync(content, { level: 9 }));
    if (file.endsWith('.js')) writeFileSync(`${file}.br`, await promisify(brotliCompress)(content));
  }),
);
