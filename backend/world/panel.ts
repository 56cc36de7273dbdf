import { getConnInfo } from '@hono/node-server/conninfo';
import type { MiddlewareHandler } from 'hono';

import { escapeHtml, htmlPage } from '../http/replies.ts';
import type { Lever, Routes, Subject } from '../http/subject.ts';

const isLoopback = (host = '') => /^(localhost|\[?::1\]?|(::ffff:)?127(\.\d+){3})$/.test(host);

/** Neither another machine nor a foreign page open in this machine's browser may pull a lever. */
export const loopbackOnly: MiddlewareHandler = async (c, next) => {
  const origin = c.req.header('origin');
  const isOwnPage = !origin || isLoopback(URL.parse(origin)?.hostname);
  return isOwnPage && isLoopback(getConnInfo(c).remote.address) ? next() : c.notFound();
};

const leverForm = ([name, { about, example = {} }]: [string, Lever]) => `
  <form action="/world/${name}">
    <h2>${name}</h2><p>${escapeHtml(about)}</p>
    <input name="values" aria-label="JSON body" value="${escapeHtml(JSON.stringify(example))}">
    <button>Pull</button> <output name="answer"></output>
  </form>`;

const panel = (levers: [string, Lever][]) => `
  <meta charset="utf-8"><title>The world outside</title>
  <style>
    body { font: 15px/1.5 system-ui; max-width: 52rem; margin: 2rem auto; padding: 0 1rem }
    h2 { font: 600 15px monospace; margin: 1.5rem 0 0 } p { margin: .25rem 0 }
    input { width: 85%; font-family: monospace } output { display: block; color: #5A6472 }
  </style>
  <h1>The world outside</h1>
  <p>Each lever is a POST to /world/&lt;name&gt; with a JSON body.</p>
  ${levers.map(leverForm).join('')}
  <script>
    addEventListener('submit', async (event) => {
      event.preventDefault();
      const { action, values, answer } = event.target;
      const headers = { 'content-type': 'application/json' };
      answer.value = await (await fetch(action, { method: 'POST', headers, body: values.value })).text();
    });
  </script>`;

export function leverRoutes(subjects: readonly Subject[]): Routes {
  const levers = subjects.flatMap((subject) => Object.entries(subject.levers ?? {}));
  return {
    'GET /world': () => htmlPage(panel(levers)),
    ...Object.fromEntries(levers.map(([name, lever]) => [`POST /world/${name}`, lever.pull])),
  };
}
