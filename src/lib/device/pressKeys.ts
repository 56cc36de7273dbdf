/** The system presses a focused control itself. */
export function usePressKeys(): void {}
