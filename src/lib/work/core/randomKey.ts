const SIGNS = 'abcdefghijklmnopqrstuvwxyz0123456789';

/** Tells one request of a staff member from their others. It is no secret. */
export const randomKey = (length = 24) =>
  Array.from({ length }, () => SIGNS[Math.floor(Math.random() * SIGNS.length)]).join('');
