import { useEffect } from 'react';

const PRESSED_WITH: Record<string, string> = {
  ' ': ':is([role=checkbox], [role=radio], [role=switch], [role=tab]):not(input, button)',
  Enter: '[role=link]:not([href])',
};

const ESCAPE = 27;

/** Stays false while an input method takes the key for itself: it then goes down under a code of its own. */
let escapeIsDown = false;

/**
 * Makes Space press the focused checkbox, radio, switch or tab, and Enter a link: a `Pressable` takes Space only as a
 * button, and leaves a link to the browser, which follows none without an address. Escape closes no modal when it only
 * took back a word that was being typed.
 */
export function usePressKeys(): void {
  useEffect(() => {
    document.addEventListener('keydown', press, true);
    document.addEventListener('keyup', keepModal, true);
    return () => {
      document.removeEventListener('keydown', press, true);
      document.removeEventListener('keyup', keepModal, true);
    };
  }, []);
}

function press(event: KeyboardEvent) {
  const { key, keyCode, target, repeat } = event;
  if (keyCode === ESCAPE) escapeIsDown = true;
  const controls = PRESSED_WITH[key];
  if (!controls || !(target instanceof HTMLElement) || !target.matches(controls)) return;
  // Or the page would scroll.
  event.preventDefault();
  if (!repeat) target.click();
}

// A modal closes at any keyup of Escape. The browser's back button closes one by a keyup without a keydown.
function keepModal(event: KeyboardEvent) {
  if (event.key !== 'Escape' || !event.isTrusted) return;
  if (!escapeIsDown) event.stopPropagation();
  escapeIsDown = false;
}
