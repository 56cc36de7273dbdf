import { serve } from '@hono/node-server';

import { createApp } from './http/createApp.ts';
import { settings } from './settings.ts';
import { subjects } from './subjects.ts';

for (const subject of subjects) subject.seed?.();

serve({ fetch: createApp(subjects).fetch, port: settings.port }, ({ port }) => {
  console.log(`Stand-in backend ready at http://localhost:${port}`);
});
