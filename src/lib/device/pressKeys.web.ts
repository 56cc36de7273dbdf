import { useEffect } from 'react';

const PRESSED_WITH: Record<string, string> = {
  ' ': ':is([role=checkbox], [role=radio], [role=switch], [role=tab]):not(input, button)',
  Enter: '[role=link]:not([href])',
};

/**
 * Makes Space press the focused checkbox, radio, switch or tab, and Enter a link: a `Pressable` takes Space only as a
 * button, and leaves a link to the browser, which follows none without an address.
 */
export function usePressKeys(): void {
  useEffect(() => {
    document.addEventListener('keydown', press, true);
    return () => document.removeEventListener('keydown', press, true);
  }, []);
}

function press(event: KeyboardEvent) {
  const { key, target, repeat } = event;
  const controls = PRESSED_WITH[key];
  if (!controls || !(target instanceof HTMLElement) || !target.matches(controls)) return;
  // Or the page would scroll.
  event.preventDefault();
  if (!repeat) target.click();
}
