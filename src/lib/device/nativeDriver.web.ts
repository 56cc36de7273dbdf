export const HAS_NATIVE_DRIVER: boolean = false;
