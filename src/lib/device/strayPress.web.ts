import { useEffect } from 'react';

const CONTROL = '[tabindex], [role], a, button, input, textarea';

/** A sheet that is sliding away. Its buttons would still take presses. */
export const isClosing = (modal: Element) => getComputedStyle(modal).pointerEvents === 'none';

const describe = (control: Element | null) => ({ control, name: control?.ariaLabel ?? control?.textContent });

let first = describe(null);

function onPress(event: MouseEvent | KeyboardEvent) {
  const target = event.target as Element;
  const modal = target.closest('[aria-modal]');
  const pressed = describe(target.closest(CONTROL));
  // The browser counts the clicks that follow each other quickly at one place.
  if (event.detail < 2) first = pressed;
  const isSame = pressed.control === first.control && pressed.name === first.name;
  if (isSame && !(modal && isClosing(modal))) return;
  event.preventDefault();
  event.stopPropagation();
}

/**
 * Holds back presses that nobody meant: on a sheet that is sliding away, and the second half of a double press where
 * the first has brought something else to that place.
 */
export function useStrayPresses(): void {
  useEffect(() => {
    const events = ['click', 'keydown'] as const;
    events.forEach((type) => document.addEventListener(type, onPress, true));
    return () => events.forEach((type) => document.removeEventListener(type, onPress, true));
  }, []);
}
