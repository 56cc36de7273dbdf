/** A phone makes a field of several lines as high as its text by itself. */
export function useTextHeight(..._field: unknown[]): void {}
