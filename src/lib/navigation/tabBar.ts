/** The app draws its own tab bar on every system. */
export const USE_NATIVE_TABS = false;

/** Without the bottom inset. */
export const TAB_BAR_HEIGHT = 56;
