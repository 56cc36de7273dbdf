// Ids as they stand in an address.

/** Null unless the text is a positive whole number. */
export function recordIdOf(text: string | undefined): number | null {
  const id = Number(text);
  return Number.isSafeInteger(id) && id > 0 ? id : null;
}

/** Takes plain digits only; 0 for anything else, which must not reach a request's path. */
export const idOrZero = (text = '') => (/^\d{1,15}$/.test(text) ? Number(text) : 0);

/** Takes plain digits only, and of a repeated parameter the first. */
export function routeId(param: string | readonly string[] | undefined): number | undefined {
  const [digits = ''] = [param].flat();
  return /^\d+$/.test(digits) && Number(digits) > 0 ? Number(digits) : undefined;
}
