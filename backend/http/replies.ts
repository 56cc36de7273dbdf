import type { Refusal } from '../core/refusal.ts';

const MERCHANT_CODES: Record<number, string> = {
  401: 'UNAUTHORIZED',
  403: 'FORBIDDEN',
  404: 'NOT_FOUND',
  409: 'CONFLICT',
  500: 'INTERNAL',
};

const isMerchant = (url: URL) => url.pathname.startsWith('/api/');

/** Records hold the paths of pictures and files; a phone needs links, by the address at which it reaches us. */
function json(url: URL, body: unknown, status: number): Response {
  const text = JSON.stringify(body, (_, value: unknown) =>
    typeof value === 'string' && /^\/(pictures|files)\//.test(value) ? url.origin + value : value,
  );
  return new Response(text, { status, headers: { 'content-type': 'application/json; charset=utf-8' } });
}

export function success(url: URL, data: unknown = null): Response {
  return json(url, isMerchant(url) ? { ok: true, data } : { status: 0, msg: 'ok', data }, 200);
}

export function failure(url: URL, { message, status, code, details }: Refusal): Response {
  // The platform reports an ordinary refusal inside a reply that is itself a 200.
  if (!isMerchant(url)) return json(url, { status: 1, msg: message }, status === 400 ? 200 : status);
  const error = { code: code ?? MERCHANT_CODES[status] ?? 'BAD_REQUEST', message, details };
  return json(url, { ok: false, error }, status);
}

export const htmlPage = (markup: string, status = 200) =>
  new Response(`<!doctype html>${markup}`, {
    status,
    headers: { 'content-type': 'text/html; charset=utf-8' },
  });

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
