/** The system presses a focused control itself. */
export function useSpaceKey(): void {}
