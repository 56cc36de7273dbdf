import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface MouseScrollProps {
  /** A horizontal scroll view or list. */
  children: ReactElement;
  /** Its content is pages of its own width. */
  paged?: boolean;
  /** Buttons at both ends, while the mouse is over it. */
  arrows?: boolean;
  /** Told where its content has come to rest. */
  onSettle?: (offset: number) => void;
  style?: StyleProp<ViewStyle>;
}
