// Every walk and every test file starts a backend, and loading its code would cost as much as seeding its world.
// This file and main.js are read before the cache is on: one line of TypeScript in them would load its whole parser.

import { enableCompileCache, registerHooks } from 'node:module';
import path from 'node:path';

enableCompileCache(path.join(import.meta.dirname, '../.cache/backend'));

// Our imports name their files in full. Node would ask the disk about each of the thousands of them.
registerHooks({
  resolve: (specifier, context, nextResolve) =>
    specifier.startsWith('.') && specifier.endsWith('.ts')
      ? { url: new URL(specifier, context.parentURL).href, format: 'module-typescript', shortCircuit: true }
      : nextResolve(specifier, context),
});
