// The ways of loading faster have to be on before the rest is imported. The compiled code is written at once because
// a backend is usually ended by a signal.

import { flushCompileCache } from 'node:module';

import './loading.js';

await import('./server.ts');
flushCompileCache();
