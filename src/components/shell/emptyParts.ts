import type { ReactNode } from 'react';

// The browser build hands these to the router in place of parts that it calls and this app has no use for: tags in the
// page's head, the navigators' headers, native screens and tabs, its own "not found".
export const Head = { Provider: ({ children }: { children: ReactNode }) => children };
export const Header = () => null;
export const initScreensFeatureFlags = () => {};
export const isNativeTabTrigger = () => false;
export const Unmatched = () => null;
