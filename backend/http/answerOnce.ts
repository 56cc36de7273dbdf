import { hash } from 'node:crypto';

import type { MiddlewareHandler } from 'hono';

import { MINUTE } from '../core/clock.ts';

const KEPT_FOR = 5 * MINUTE;

const answers = new Map<string, Promise<Response>>();

/**
 * When a connection breaks, browsers send its request again by themselves, with the same key. It is carried out once,
 * and both get the one answer.
 */
export const answerOnce: MiddlewareHandler = async (c, next) => {
  const key = c.req.header('idempotency-key');
  if (!key) return next();
  const type = c.req.header('content-type') ?? '';
  // A form is recognised by its boundary, which is new for each form.
  const body = type.includes('application/json') ? await c.req.text() : type;
  const asked = JSON.stringify([key, c.req.header('authorization'), c.req.method, c.req.url, body]);
  const request = hash('sha256', asked);

  const first = answers.get(request);
  if (first) return (await first).clone();
  const answer = next().then(() => c.res.clone());
  answers.set(request, answer);
  setTimeout(() => answers.delete(request), KEPT_FOR).unref();
  await answer;
};
