/** Only a browser has keys that scroll. */
export const useKeyScroll = () => ({});
