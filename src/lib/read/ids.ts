/** The id that an address names: plain digits above 0, of a repeated parameter the first. Null for anything else. */
export function routeId(param: string | readonly string[] | undefined): number | null {
  const [digits = ''] = [param].flat();
  const id = /^\d+$/.test(digits) ? Number(digits) : 0;
  return id > 0 && Number.isSafeInteger(id) ? id : null;
}
