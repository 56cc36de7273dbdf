/*
 * Runs the backend as a child process and talks to it over HTTP. `start` resolves once the child
 * has printed its address; after that, levers, sign-ins and platform calls all pass through
 * `#send`, which unwraps the reply or throws. Whoever starts a backend has to call `stop`.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import path from 'node:path';

import type { Person } from '../../backend/core/cast.ts';
import type { Member } from '../../backend/core/people.ts';

const ROOT = path.resolve(import.meta.dirname, '../..');

interface Session {
  accessToken: string;
  refreshToken: string;
  member: Member;
}

/** Members outside the cast are known by their number. */
export type Caller = Person | { phone: string };

/** A freshly seeded stand-in backend on a port of its own. */
export class Backend {
  readonly url: string;
  readonly #process: ChildProcess;

  private constructor(url: string, child: ChildProcess) {
    this.url = url;
    this.#process = child;
  }

  static start(env: Record<string, string> = {}): Promise<Backend> {
    // Port 0 lets the system pick a free port, so several backends can run side by side. It is
    // spread last, so that nothing overrides it, while the compile cache comes first and is only a
    // default.
    const child = spawn(process.execPath, ['--import', './backend/testing/moment.ts', 'backend/main.ts'], {
      cwd: ROOT,
      env: { NODE_COMPILE_CACHE: '.cache/backend', ...process.env, ...env, PORT: '0' },
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    // A promise settles once, so the exit counts only before the ready line; a later `stop`
    // rejects nothing.
    return new Promise((resolve, reject) => {
      child.once('exit', () => reject(new Error('The backend ended before it was ready')));
      // The listener stays on after the match and keeps draining the pipe, which could otherwise
      // fill up and block the child.
      child.stdout.on('data', (line) => {
        const url = /ready at (\S+)/.exec(String(line))?.[1];
        if (url) resolve(new Backend(url, child));
      });
    });
  }

  stop(): void {
    this.#process.kill();
  }

  /** Makes something happen outside the app; `/world` lists the levers. */
  pull<T = unknown>(lever: string, values: object = {}): Promise<T> {
    return this.#send(`POST /world/${lever}`, values);
  }

  signIn(person: Caller): Promise<Session> {
    return this.pull('member-signs-in', 'id' in person ? { memberId: person.id } : person);
  }

  /** Calls a platform route ("POST /v1/...") as this person would from another phone. */
  async callAs<T = Record<string, unknown>>(person: Person, route: string, body?: object): Promise<T> {
    const { accessToken } = await this.signIn(person);
    return this.#send(route, body, { authorization: `Bearer ${accessToken}` });
  }

  async #send<T>(route: string, body?: object, headers?: Record<string, string>): Promise<T> {
    const [method, address] = route.split(' ');
    const reply = await fetch(this.url + address, {
      method,
      headers: { 'content-type': 'application/json', ...headers },
      body: body && JSON.stringify(body),
    });
    // A 404 is read as text, before the next line expects JSON. Other refusals show as a `status`
    // other than 0 in the body.
    if (reply.status === 404) throw new Error(`${route}: ${await reply.text()}`);
    const { status, msg, data } = await reply.json();
    if (status !== 0) throw new Error(`${route}: ${msg}`);
    return data;
  }
}
