import type { ComponentType, ReactElement, Ref } from 'react';
import type { ScrollViewProps } from 'react-native';

export interface ListHandle {
  scrollToOffset(to: { offset: number; animated?: boolean }): void;
  scrollToIndex(to: { index: number; animated?: boolean }): void;
  scrollToEnd(how?: { animated?: boolean }): void;
}

/** What the device's list and the browser's have in common. */
export interface RowsProps<T> extends Pick<
  ScrollViewProps,
  | 'contentContainerStyle'
  | 'refreshControl'
  | 'keyboardDismissMode'
  | 'onScroll'
  | 'onContentSizeChange'
  | 'scrollEventThrottle'
  | 'showsVerticalScrollIndicator'
> {
  listRef?: Ref<ListHandle>;
  /** Where every row is a list item. */
  role?: 'list';
  data: readonly T[];
  renderItem: (row: { item: T; index: number }) => ReactElement | null;
  keyExtractor: (item: T, index: number) => string;
  numColumns?: number;
  /** The first row stands at the bottom and the end is at the top, as in a chat. */
  inverted?: boolean;
  onScrollBeginDrag?: () => void;
  ListHeaderComponent?: ReactElement;
  ListFooterComponent?: ReactElement;
  ListEmptyComponent?: ReactElement;
  ItemSeparatorComponent?: ComponentType;
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
}
