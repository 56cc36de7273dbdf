import { useNextScreens } from '@/lib/navigation/nextScreens';

/** A component of its own, so that a change of address does not draw the root layout again. */
export function NextScreens() {
  useNextScreens();
  return null;
}
