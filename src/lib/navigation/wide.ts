import { useSafeAreaFrame } from 'react-native-safe-area-context';

export const WIDE_MIN_WIDTH = 700;
export const SPLIT_SIDE_WIDTH = 380;

export const isWideWidth = (width: number) => width >= WIDE_MIN_WIDTH;

/** Judges the room where the caller is drawn, which in a list column or a pane is less than the window. */
export function useWideLayout(): boolean {
  return isWideWidth(useSafeAreaFrame().width);
}
