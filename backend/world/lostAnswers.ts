import type { Context, MiddlewareHandler } from 'hono';
import { setTimeout as sleep } from 'node:timers/promises';

import { Table } from '../core/table.ts';
import type { Levers } from '../http/subject.ts';

/** Requests that count as no change: POSTs that read, quote or compose, sign-ins, and what nobody would miss. */
const NO_CHANGE =
  /\/auth\/|\/(list|list_all|detail|search|locate|[\w-]*match\/create|compute|read|read-all|mark_read|register|unregister|claim|sms|chat|stream|ask|plan|ai|polish|draft|transcribe|[\w-]*(quote|preview|check|recommendations|copy|link|code|compose|gaps|qr|poster)|balance|prepare|prepare-card|payments?|growth\/records|stadium|shares)$/;

const LATE_MS = 3000;

/** Left out when requests are compared: a repeat may carry a new key. */
const REQUEST_KEY = /"request(Id|Key)":"[^"]*"/g;

const carriedOut = new Set<string>();
let carriedOutTwice: string[] = [];

/** Notes a change that was carried out twice. A repeat that is refused, or adds no record, does no harm. */
async function carryOut(change: string, c: Context, next: () => Promise<void>) {
  const before = Table.added;
  await next();
  if (c.error || Table.added === before) return;
  if (carriedOut.has(change)) carriedOutTwice.push(change);
  carriedOut.add(change);
}

/**
 * Each change is carried out, but its first answer is lost on the way. With `isLate` the backend only begins on it
 * three seconds after that. Only the browser loses any: what a walk does from another phone arrives.
 */
export function loseAnswers(isLate: boolean): MiddlewareHandler {
  const lost = new Set<string>();
  return async (c, next) => {
    const { method, path } = c.req;
    const isJson = c.req.header('content-type')?.includes('application/json');
    const fromBrowser = c.req.header('origin') !== undefined;
    if (method === 'GET' || !fromBrowser || !isJson || NO_CHANGE.test(path)) return next();
    const body = (await c.req.text()).replace(REQUEST_KEY, '');
    const change = [c.req.header('authorization'), method, path, body].join(' ');
    if (lost.has(change)) return carryOut(change, c, next);
    if (isLate) void sleep(LATE_MS).then(() => carryOut(change, c, next));
    else await carryOut(change, c, next);
    // A refusal does arrive, since nothing was carried out.
    if (c.error) return;
    lost.add(change);
    c.res = new Response('<h1>Bad Gateway</h1>', { status: 502 });
  };
}

export const lostAnswerLevers: Levers = {
  'made-twice': {
    about:
      'Answers what the same person had carried out twice since the last time, while answers are being lost.',
    pull() {
      const changes = carriedOutTwice;
      carriedOutTwice = [];
      return changes;
    },
  },
};
