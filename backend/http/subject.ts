import { Input } from './Input.ts';

/** A request. It reads as its query, JSON body and path in one; of values with one name, the path's counts. */
export class Call extends Input {
  /** Its body is still unread unless it was JSON. */
  readonly request: Request;
  readonly query: Input;
  /** For a field that has the name of a path parameter. */
  readonly body: Input;

  constructor(request: Request, body: object = {}, path: Record<string, string> = {}) {
    const query = Object.fromEntries(new URL(request.url).searchParams);
    super({ ...query, ...body, ...path });
    this.request = request;
    this.query = new Input(query);
    this.body = new Input(body);
  }

  header(name: string): string {
    return this.request.headers.get(name) ?? '';
  }

  get bearerToken(): string {
    return this.header('authorization').replace(/^Bearer /, '');
  }

  /** The address by which the caller reached this backend. */
  get origin(): string {
    return new URL(this.request.url).origin;
  }
}

/**
 * Handlers by "METHOD /path/:param". What one answers becomes the `data` of its side's reply form
 * (`/api/` is the merchant's, the rest the platform's); a `Response` is sent as it is.
 */
export type Routes = Record<
  `${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /${string}`,
  (call: Call) => unknown
>;

/** Something that happens outside the app, pulled by `POST /world/<name>`. */
export interface Lever {
  about: string;
  /** A body that works in the seeded world. */
  example?: Record<string, unknown>;
  pull(input: Input): unknown;
}

export type Levers = Record<string, Lever>;

/** Hears one connection's messages. What it sends goes as JSON. */
export type SocketListener = (
  message: string | Buffer,
  socket: { send(message: object): void; close(): void },
) => void;

/** WebSockets by path. Each is asked once for every connection, and may refuse it. */
type Sockets = Record<`/${string}`, (call: Call) => SocketListener>;

export interface Subject {
  routes?: Routes;
  sockets?: Sockets;
  levers?: Levers;
  seed?(): void;
}
