import type { MiddlewareHandler } from 'hono';
import { setTimeout as sleep } from 'node:timers/promises';

import { scatter } from '../core/scatter.ts';

const QUICKEST_MS = 50;
const SLOWEST_MS = 1500;

/** A route does its work at once, and its reply is under way for a while: a later one may overtake it. */
export function slowLine(seed: number): MiddlewareHandler {
  let replies = 0;
  return async (_, next) => {
    await next();
    replies += 1;
    await sleep(QUICKEST_MS + scatter(seed + replies) * (SLOWEST_MS - QUICKEST_MS));
  };
}
