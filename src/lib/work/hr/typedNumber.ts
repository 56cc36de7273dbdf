/** Blank is 0. A text that is no number throws: as JSON it would travel as null, which means "no limit" or "none". */
export function typedNumber(text: string, name: string): number {
  const value = Number(text);
  if (!Number.isFinite(value)) throw new Error(`${name}请填写数字`);
  return value;
}
