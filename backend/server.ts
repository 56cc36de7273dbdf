import { serve } from '@hono/node-server';
import { setFlagsFromString } from 'node:v8';
import { WebSocketServer } from 'ws';

import { createApp } from './http/createApp.ts';
import { settings } from './settings.ts';
import { subjects } from './subjects.ts';

// The seeds run once: optimising them costs more processor time than it saves.
setFlagsFromString('--no-maglev --no-turbofan');
for (const subject of subjects) subject.seed?.();
setFlagsFromString('--maglev --turbofan');

const websocket = { server: new WebSocketServer({ noServer: true }) };

// Node drops an idle connection after 5 s. A client that was too busy to notice loses its next request on it.
const serverOptions = { keepAliveTimeout: 120_000 };

serve({ websocket, serverOptions, fetch: createApp(subjects).fetch, port: settings.port }, ({ port }) => {
  console.log(`Stand-in backend ready at http://localhost:${port}`);
});
