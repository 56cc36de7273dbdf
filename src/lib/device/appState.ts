import { AppState } from 'react-native';

export const isForeground = () => AppState.currentState !== 'background';

/** Calls back each time the app comes to the foreground after `awayMs` or more. Answers how to stop listening. */
export function onForeground(listener: () => void, awayMs = 0): () => void {
  let leftAt = 0;
  const subscription = AppState.addEventListener('change', (state) => {
    if (state !== 'active') leftAt = Date.now();
    else if (Date.now() - leftAt >= awayMs) listener();
  });
  return () => subscription.remove();
}

/** Calls back each time the app stops being the active one. Answers how to stop listening. */
export function onBackground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state !== 'active') listener();
  });
  return () => subscription.remove();
}
