import { useEffect } from 'react';

import { changeEnded } from '@/lib/load/useAction';

const CONTROL = '[tabindex], [role], a, button, input, textarea';
const SHIELD_SIZE = 24;
const SHIELD_MS = 700;

/** A sheet that is sliding away. Its buttons would still take presses. */
export const isClosing = (modal: Element) => getComputedStyle(modal).pointerEvents === 'none';

const isLeaving = (target: Element) => {
  const modal = target.closest('[aria-modal]');
  return modal !== null && isClosing(modal);
};

function controlAt(target: Element | null) {
  const control = target?.closest(CONTROL);
  return { control, name: control?.ariaLabel ?? control?.textContent };
}

let pressed = { ...controlAt(null), x: 0, y: 0 };

function isPressed(target: Element | null) {
  const { control, name } = controlAt(target);
  return control === pressed.control && name === pressed.name;
}

function holdBack(event: Event) {
  event.preventDefault();
  event.stopPropagation();
}

function onMouse(event: MouseEvent) {
  const target = event.target as Element;
  // The browser counts the presses that follow each other quickly at one place.
  if (event.detail < 2) pressed = { ...controlAt(target), x: event.clientX, y: event.clientY };
  if (!isPressed(target) || isLeaving(target)) holdBack(event);
}

function onKeyDown(event: KeyboardEvent) {
  if (isLeaving(event.target as Element)) holdBack(event);
}

/** Covers the place of the last press for a moment if another control has come there. */
function shieldPlace() {
  const { x, y } = pressed;
  if (isPressed(document.elementFromPoint(x, y))) return;
  const shield = document.createElement('div');
  Object.assign(shield.style, {
    position: 'fixed',
    zIndex: '10000',
    left: `${x - SHIELD_SIZE / 2}px`,
    top: `${y - SHIELD_SIZE / 2}px`,
    width: `${SHIELD_SIZE}px`,
    height: `${SHIELD_SIZE}px`,
  });
  document.body.append(shield);
  setTimeout(() => shield.remove(), SHIELD_MS);
}

/**
 * Holds back presses that nobody meant: on a sheet that is sliding away, and where the press before, or the change
 * that it made, has just brought something else to that place.
 */
export function useStrayPresses(): void {
  useEffect(() => {
    // What is held to talk acts as the mouse goes down, all else at the click.
    document.addEventListener('mousedown', onMouse, true);
    document.addEventListener('click', onMouse, true);
    document.addEventListener('keydown', onKeyDown, true);
    // Once the change is drawn.
    const stop = changeEnded.listen(() => setTimeout(shieldPlace));
    return () => {
      document.removeEventListener('mousedown', onMouse, true);
      document.removeEventListener('click', onMouse, true);
      document.removeEventListener('keydown', onKeyDown, true);
      stop();
    };
  }, []);
}
