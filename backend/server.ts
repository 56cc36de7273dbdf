import { serve } from '@hono/node-server';
import { WebSocketServer } from 'ws';

import { createApp } from './http/createApp.ts';
import { settings } from './settings.ts';
import { subjects } from './subjects.ts';

for (const subject of subjects) subject.seed?.();

const websocket = { server: new WebSocketServer({ noServer: true }) };

serve({ websocket, fetch: createApp(subjects).fetch, port: settings.port }, ({ port }) => {
  console.log(`Stand-in backend ready at http://localhost:${port}`);
});
