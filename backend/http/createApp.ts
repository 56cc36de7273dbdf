/*
 * Builds the web app from the subjects' route tables. A request passes the middleware in the order
 * of registration, then its handler, whose result is wrapped as a success unless it is a Response
 * already. Whatever is thrown on the way ends in the one error handler. Sockets, pictures and the
 * app's own files are registered after the routes, so a route wins over them.
 */
import { Hono, type Context, type MiddlewareHandler } from 'hono';
import { cors } from 'hono/cors';

import { now } from '../core/clock.ts';
import { runDueWork } from '../core/queue.ts';
import { Refusal, refuse } from '../core/refusal.ts';
import { settings } from '../settings.ts';
import { misbehave } from '../world/faults.ts';
import { leverRoutes, loopbackOnly } from '../world/panel.ts';
import { loseAnswers } from '../world/lostAnswers.ts';
import { slowLine } from '../world/slowLine.ts';
import { answerOnce } from './answerOnce.ts';
import { failure, success } from './replies.ts';
import { serveSockets } from './sockets.ts';
import { serveApp, servePictures } from './staticFiles.ts';
import { Call, type Routes, type Subject } from './subject.ts';

async function readCall(c: Context): Promise<Call> {
  // A body of another type is left unread, so that the handler can still take it from the raw
  // request.
  const sent = c.req.header('content-type')?.includes('application/json') ? await c.req.text() : '';
  let body: object;
  try {
    body = JSON.parse(sent || '{}');
  } catch {
    refuse('请求格式不正确');
  }
  return new Call(c.req.raw, body, c.req.param());
}

/** Literal paths first, so that `/order/list` is never read as `/order/:id`. */
function inMatchingOrder(tables: Routes[]) {
  const routes = tables.flatMap((table) => Object.entries(table));
  const shapes = new Set<string>();
  for (const [key] of routes) {
    // Parameter names are dropped, so "/order/:id" and "/order/:no" have the same shape and clash.
    const shape = key.replaceAll(/:\w+/g, ':');
    if (shapes.has(shape)) throw new Error(`Two subjects answer ${key}`);
    shapes.add(shape);
  }
  // Counts colons: "GET /order/list" splits into 1 part and "GET /order/:id" into 2. The sort is
  // stable, so equal counts keep the order of their tables.
  return routes.toSorted(([a], [b]) => a.split(':').length - b.split(':').length);
}

/** The app reads the time off every reply, and levers move it. */
const datedByThisWorld: MiddlewareHandler = async (c, next) => {
  await next();
  c.header('date', new Date(now()).toUTCString());
};

export function createApp(subjects: readonly Subject[]): Hono {
  const app = new Hono();
  app.use('/world/*', loopbackOnly);
  if (settings.slowLine) app.on('ALL', ['/v1/*', '/api/*'], slowLine(settings.slowLine));
  // Scripts from another origin can read the date header only because it is exposed here.
  app.use(cors({ maxAge: 600, exposeHeaders: ['date'] }), datedByThisWorld, misbehave);
  // Lies outside answerOnce, which therefore still holds the answer when the request comes again.
  if (settings.lostAnswers) app.on('ALL', ['/v1/*', '/api/*'], loseAnswers(settings.lostAnswers === 'late'));
  app.use(answerOnce);
  app.get('/healthz', (c) => c.text('ok'));

  const tables = [...subjects.map((subject) => subject.routes ?? {}), leverRoutes(subjects)];
  for (const [key, handle] of inMatchingOrder(tables)) {
    const [method = '', path = ''] = key.split(' ');
    app.on(method, path, async (c) => {
      const call = await readCall(c);
      // Brings the records up to the present before the handler looks at them. A body that cannot
      // be parsed is refused before this.
      runDueWork();
      const answer = await handle(call);
      return answer instanceof Response ? answer : success(new URL(c.req.url), answer);
    });
  }

  serveSockets(app, subjects);
  servePictures(app);
  // Stops unknown paths under these prefixes from reaching serveApp below.
  for (const prefix of ['/v1/*', '/api/*', '/world/*', '/pictures/*']) app.all(prefix, (c) => c.notFound());
  serveApp(app);

  app.onError((error, c) => {
    // A refusal is an expected answer, so only other errors are logged, and their own message
    // stays out of the reply.
    if (!(error instanceof Refusal)) console.error(c.req.method, c.req.path, error);
    return failure(new URL(c.req.url), error instanceof Refusal ? error : new Refusal('服务器开小差了', 500));
  });
  return app;
}
