import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';

// Like every record, what was signed is gone when the backend ends.
const key = randomBytes(32);

const signatureOf = (payload: string) => createHmac('sha256', key).update(payload).digest('base64url');

/** "payload.signature", the payload being base64url JSON that anybody may read and nobody can change. */
export function sign(value: object): string {
  const payload = Buffer.from(JSON.stringify(value)).toString('base64url');
  return `${payload}.${signatureOf(payload)}`;
}

/** What `sign` was given, or null for a text that it did not write. */
export function readSigned<T>(signed: string): T | null {
  const [payload = '', signature = ''] = signed.split('.');
  const given = Buffer.from(signature);
  const expected = Buffer.from(signatureOf(payload));
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return null;
  return JSON.parse(Buffer.from(payload, 'base64url').toString());
}
