import { Fragment, type ReactNode } from 'react';

// The browser build hands these to the router and to react-native-web in place of parts that they call and this
// app has no use for: tags in the page's head, the navigators' headers, native screens and tabs, its own "not found" ...
export const Head = { Provider: ({ children }: { children: ReactNode }) => children };
export const Header = () => null;
export const initScreensFeatureFlags = () => {};
export const isNativeTabTrigger = () => false;
export const Unmatched = () => null;

// ... the direction of writing, told to whatever stands in a text ...
export const LocaleProvider = Fragment;

// ... and looks that change under the mouse, for which every button was drawn anew as it scrolled past.
export default function useHover() {}
