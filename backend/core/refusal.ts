/** The backend says no, in words meant for the user. */
export class Refusal extends Error {
  readonly status: number;
  readonly code: string | undefined;
  readonly details: unknown;

  constructor(message: string, status = 400, code?: string, details?: unknown) {
    super(message);
    this.status = status;
    this.code = code;
    this.details = details;
  }
}

export function refuse(message: string, status?: number, code?: string, details?: unknown): never {
  throw new Refusal(message, status, code, details);
}
