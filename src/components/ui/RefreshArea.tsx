import type { ComponentPropsWithRef } from 'react';
import { ScrollView } from 'react-native';

import { useClearEnd } from './bottomInset';
import { reachesEdges } from './readable';
import { refreshParts, type RefreshProps } from './refresh';
import { useKeyScroll } from './useKeyScroll';

export type RefreshAreaProps = ComponentPropsWithRef<typeof ScrollView> & RefreshProps;

/** The scroll view of a page. Its end stays clear of the system's bar and, with `onRefresh`, it can be refreshed. */
export function RefreshArea({
  refreshing,
  onRefresh,
  style,
  contentContainerStyle,
  ...scroll
}: RefreshAreaProps) {
  const { pull, offer } = refreshParts({ refreshing, onRefresh });
  const content = useClearEnd(contentContainerStyle);
  const keyScroll = useKeyScroll();
  return (
    <>
      <ScrollView
        {...keyScroll}
        keyboardShouldPersistTaps="handled"
        {...scroll}
        refreshControl={pull}
        style={[reachesEdges, style]}
        contentContainerStyle={content}
      />
      {offer}
    </>
  );
}
