import { useNextScreens } from '@/lib/navigation/nextScreens';

/** Apart from the root layout, which would otherwise be drawn again at every change of address. */
export function NextScreens() {
  useNextScreens();
  return null;
}
