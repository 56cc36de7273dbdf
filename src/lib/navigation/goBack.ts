import { router } from 'expo-router';

/** One step back; home when the screen was opened by its address and nothing lies beneath it. */
export function goBack(): void {
  if (router.canGoBack()) router.back();
  else router.replace('/');
}
