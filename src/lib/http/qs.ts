/** "?a=1&b=2", or the empty text. Absent, null and empty values and empty lists are left out; a list is joined by commas. */
export function qs(params: object): string {
  const pairs = Object.entries(params)
    .filter(([, value]) => value != null && String(value) !== '')
    .map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`);
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}
