import type { HttpBindings } from '@hono/node-server';
import type { Context, MiddlewareHandler } from 'hono';
import { setTimeout as sleep } from 'node:timers/promises';

import { Refusal } from '../core/refusal.ts';
import { failure } from '../http/replies.ts';
import type { Input } from '../http/Input.ts';
import type { Levers } from '../http/subject.ts';

interface Fault {
  pathPrefix: string;
  method: string;
  timesLeft: number;
  /** Given the way to run the real route, answers what is sent in place of its reply, if anything. */
  act(c: Context<{ Bindings: HttpBindings }>, runRoute: () => Promise<Response>): Promise<Response | void>;
}

let faults: Fault[] = [];

function addFault(input: Input, act: Fault['act']) {
  const timesLeft = input.int('times') || Infinity;
  faults.push({ pathPrefix: input.text('path'), method: input.text('method'), timesLeft, act });
}

export const misbehave: MiddlewareHandler = async (c, next) => {
  const { path, method } = c.req;
  const fault = faults.find(
    (f) => f.timesLeft > 0 && path.startsWith(f.pathPrefix) && (!f.method || f.method === method),
  );
  if (!fault || path.startsWith('/world')) return next();
  fault.timesLeft -= 1;
  const reply = await fault.act(c, () => next().then(() => c.res));
  if (reply) c.res = reply;
};

const gatewayError = (status: number) => new Response('<h1>Bad Gateway</h1>', { status });

/** Lets so many chunks through, and breaks when the next one comes. */
function breakingAfter(chunks: number) {
  let passed = 0;
  return new TransformStream({
    async transform(chunk, stream) {
      if (passed++ < chunks) return stream.enqueue(chunk);
      // A browser that is slow to read loses what came just before the break.
      await sleep(300);
      stream.error('A lever has cut a stream');
    },
  });
}

export const faultLevers: Levers = {
  'route-fails': {
    about:
      'Routes that begin with `path` refuse with `message`, or without one answer nonsense, under HTTP `status`. `times` and `method` narrow any fault.',
    example: { path: '/v1/platform/order/list', status: 500, message: '服务器开小差了', times: 1 },
    pull: (input) =>
      addFault(input, async (c) => {
        return input.has('message')
          ? failure(new URL(c.req.url), new Refusal(input.text('message'), input.int('status', 400)))
          : gatewayError(input.int('status', 500));
      }),
  },
  'route-is-late': {
    about: 'Routes that begin with `path` do their work at once and answer `ms` later.',
    example: { path: '/v1/platform/space/resources', ms: 3000, times: 1 },
    pull: (input) =>
      addFault(input, async (_, runRoute) => {
        await runRoute();
        await sleep(input.int('ms', 3000));
      }),
  },
  'reply-is-lost': {
    about: 'Routes that begin with `path` do their work, but the app only hears a gateway error.',
    example: { path: '/v1/payment/pay', times: 1 },
    pull: (input) =>
      addFault(input, async (_, runRoute) => {
        await runRoute();
        return gatewayError(502);
      }),
  },
  'connection-breaks': {
    about:
      'Routes that begin with `path` do their work, but the connection ends before the answer. On one that was used before, browsers and phones send the request again by themselves.',
    example: { path: '/v1/payment/withdraw', times: 1 },
    pull: (input) =>
      addFault(input, async (c, runRoute) => {
        await runRoute();
        c.env.incoming.socket.destroy();
      }),
  },
  'stream-is-cut': {
    about: 'Event streams that begin with `path` lose their connection after so many `events`.',
    example: { path: '/v1/chat/completions', events: 3, times: 1 },
    pull: (input) =>
      addFault(input, async (_, runRoute) => {
        const reply = await runRoute();
        if (!reply.headers.get('content-type')?.startsWith('text/event-stream')) return;
        return new Response(reply.body?.pipeThrough(breakingAfter(input.int('events', 3))), reply);
      }),
  },
  'routes-recover': {
    about: 'Every route behaves again.',
    pull() {
      faults = [];
    },
  },
};
