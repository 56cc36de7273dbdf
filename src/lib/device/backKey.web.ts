import { useEffect } from 'react';

const takers: (() => void)[] = [];

const isClosing = (modal: Element) => getComputedStyle(modal).pointerEvents === 'none';

/** Closes the modal on top, as the Escape key of a keyboard does. */
const pressEscape = () => document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));

/** Steps that the router must not see: one that the browser did not let us stop, and the one that takes it back. */
let idleSteps = 0;

export const isIdleStep = (): boolean => idleSteps > 0 && idleSteps-- > 0;

function takeStepBack() {
  idleSteps = 2;
  addEventListener('popstate', () => history.forward(), { once: true });
}

function onNavigate(event: NavigateEvent) {
  const modals = [...document.querySelectorAll('[aria-modal]')];
  const onPress = modals.every(isClosing) ? takers.at(-1) : pressEscape;
  const isOneBack =
    event.navigationType === 'traverse' && event.destination.index + 1 === navigation.currentEntry?.index;
  if (!onPress || !isOneBack || !event.userInitiated) return;
  if (event.cancelable) event.preventDefault();
  else if (event.destination.sameDocument) takeStepBack();
  else return;
  onPress();
}

/**
 * Lets the browser's back button close a sheet or an alert before it leaves the screen, as a phone's back key does.
 * It needs the Navigation API. Between two touches of the page a browser lets us stop only one step.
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

/** After a reload the router knows one screen, the browser all. Answers whether there was one to go back to. */
export function backBeforeReload(): boolean {
  if (typeof navigation === 'undefined') return false;
  const earlier = navigation.entries()[(navigation.currentEntry?.index ?? 0) - 1];
  if (earlier?.sameDocument) history.back();
  return !!earlier?.sameDocument;
}
