import { useEffect } from 'react';

const CHOICES = ':is([role=checkbox], [role=radio], [role=switch], [role=tab]):not(input, button)';

/** Makes Space press the focused checkbox, radio, switch or tab: a `Pressable` takes it only as a button. */
export function useSpaceKey(): void {
  useEffect(() => {
    document.addEventListener('keydown', pressChoice, true);
    return () => document.removeEventListener('keydown', pressChoice, true);
  }, []);
}

function pressChoice(event: KeyboardEvent) {
  const { key, target, repeat } = event;
  if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(CHOICES)) return;
  // Or the page would scroll.
  event.preventDefault();
  if (!repeat) target.click();
}
