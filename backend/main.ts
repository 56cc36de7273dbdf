import { flushCompileCache } from 'node:module';

import { serve } from '@hono/node-server';
import { WebSocketServer } from 'ws';

import { createApp } from './http/createApp.ts';
import { seedWorld } from './seeding.ts';
import { settings } from './settings.ts';
import { subjects } from './subjects.ts';

seedWorld();

const websocket = { server: new WebSocketServer({ noServer: true }) };

// Node drops an idle connection after 5 s. A client that was too busy to notice loses its next request on it.
const serverOptions = { keepAliveTimeout: 120_000 };

serve({ websocket, serverOptions, fetch: createApp(subjects).fetch, port: settings.port }, ({ port }) => {
  console.log(`Stand-in backend ready at http://localhost:${port}`);
});

// For the next of a test run's many starts: this one is usually ended by a signal.
flushCompileCache();
