import { router, type Href } from 'expo-router';

/** One step back; to `fallback` when the screen was opened by its address and nothing lies beneath it. */
export function goBackOr(fallback: Href): void {
  if (router.canGoBack()) router.back();
  else router.replace(fallback);
}

export const goBack = (): void => goBackOr('/');
