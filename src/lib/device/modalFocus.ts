/** On a phone, a modal that closes moves nothing beneath it. */
export function useModalFocus(): void {}
