import { AppState } from 'react-native';

export const isForeground = () => AppState.currentState !== 'background';

/** Calls back each time the app comes to the foreground. Answers how to stop listening. */
export function onForeground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === 'active') listener();
  });
  return () => subscription.remove();
}
