/** The app draws its own tab bar. Screens that reach down to it read this to lay out their bottom edge. */
export const USE_NATIVE_TABS = false;

/** Without the bottom inset. */
export const TAB_BAR_HEIGHT = 56;
