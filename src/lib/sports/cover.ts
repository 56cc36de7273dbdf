import { useSafeAreaFrame } from 'react-native-safe-area-context';

/** The size of a cover in a row of a venue or a club, in a list as wide as a phone or beside a detail. */
export function useListCover() {
  const listWidth = useSafeAreaFrame().width;
  const width = listWidth >= 390 ? 148 : Math.max(112, Math.round(listWidth * 0.34));
  return { width, height: Math.round((width * 99) / 148) };
}
