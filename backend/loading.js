// Every walk and every test file starts a backend, and loading its code would cost as much as seeding its world.
// This file is read before it has switched the cache on: one line of TypeScript in it would load the whole parser.

import { readFileSync } from 'node:fs';
import { enableCompileCache, registerHooks } from 'node:module';
import path from 'node:path';
import { setFlagsFromString } from 'node:v8';

// So small a heap is collected with less work by one thread than by several that have to agree.
setFlagsFromString('--no-parallel-scavenge');

enableCompileCache(path.join(import.meta.dirname, '../.cache/backend'));

// Our imports name their files in full. Node would ask the disk about each of the thousands of them.
registerHooks({
  resolve: (specifier, context, nextResolve) =>
    specifier.startsWith('.') && specifier.endsWith('.ts')
      ? { url: new URL(specifier, context.parentURL).href, format: 'module-typescript', shortCircuit: true }
      : nextResolve(specifier, context),
  // Read as text at once, where Node would fill a buffer and then decode it.
  load: (url, context, nextLoad) =>
    context.format === 'module-typescript'
      ? { source: readFileSync(new URL(url), 'utf8'), format: context.format, shortCircuit: true }
      : nextLoad(url, context),
});
