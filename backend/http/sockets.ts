import { upgradeWebSocket } from '@hono/node-server';
import type { Hono } from 'hono';

import { Call, type Subject } from './subject.ts';

export function serveSockets(app: Hono, subjects: readonly Subject[]): void {
  for (const [path, accept] of subjects.flatMap((subject) => Object.entries(subject.sockets ?? {}))) {
    app.get(
      path,
      upgradeWebSocket((c) => {
        const onMessage = accept(new Call(c.req.raw, { ...c.req.query(), ...c.req.param() }));
        return {
          onMessage: ({ data }, socket) =>
            onMessage(typeof data === 'string' ? data : Buffer.from(data as ArrayBuffer), {
              send: (message) => socket.send(JSON.stringify(message)),
              close: () => socket.close(1000),
            }),
        };
      }),
    );
  }
}
