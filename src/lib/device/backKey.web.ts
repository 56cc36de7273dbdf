import { useEffect } from 'react';

const takers: (() => void)[] = [];

const isClosing = (modal: Element) => getComputedStyle(modal).pointerEvents === 'none';

/** Closes the modal on top, as the Escape key of a keyboard does. */
const pressEscape = () => document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));

function onNavigate(event: NavigateEvent) {
  const modals = [...document.querySelectorAll('[aria-modal]')];
  const onPress = modals.every(isClosing) ? takers.at(-1) : pressEscape;
  const isOneBack =
    event.navigationType === 'traverse' && event.destination.index + 1 === navigation.currentEntry?.index;
  if (!onPress || !isOneBack || !event.userInitiated || !event.cancelable) return;
  event.preventDefault();
  onPress();
}

/**
 * Lets the browser's back button close a sheet or an alert before it leaves the screen, as a phone's back key does.
 * A browser grants this once after each touch of the page, and only if it has the Navigation API.
 */
export function useBackKey(): void {
  useEffect(() => {
    if (typeof navigation === 'undefined') return;
    navigation.addEventListener('navigate', onNavigate);
    return () => navigation.removeEventListener('navigate', onNavigate);
  }, []);
}

/** Takes the browser's back button away from the router. Answers how to give it back. */
export function takeBackKey(onPress: () => void): () => void {
  takers.push(onPress);
  return () => void takers.splice(takers.indexOf(onPress), 1);
}
