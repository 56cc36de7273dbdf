/** For `useNativeDriver`: whether an animation can run off the script's thread. */
export const HAS_NATIVE_DRIVER: boolean = true;
