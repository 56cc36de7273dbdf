export const PHONE_RULE = /^1\d{10}$/;

export const PHONE_REVEAL_MS = 3000;

/** Hides the middle four digits of the first mobile number in a text. */
export const maskPhone = (phone: string | null | undefined) =>
  (phone ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2');
