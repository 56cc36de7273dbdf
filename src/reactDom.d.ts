// All that the app uses of it; the rest is the browser build's own business.
declare module 'react-dom' {
  import type { ReactNode, ReactPortal } from 'react';

  export function createPortal(children: ReactNode, container: Element): ReactPortal;
  export function flushSync(change: () => void): void;
}
