// Loading the code costs more than seeding the world, so it is compiled once and kept. The cache has to be on
// before the rest is imported, and is written at once because a backend is usually ended by a signal.

import { enableCompileCache, flushCompileCache } from 'node:module';
import path from 'node:path';

enableCompileCache(path.join(import.meta.dirname, '../.cache/backend'));
await import('./server.ts');
flushCompileCache();
