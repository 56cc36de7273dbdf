import type { ComponentPropsWithRef } from 'react';
import { ScrollView } from 'react-native';

import { refreshParts, type RefreshProps } from './refresh';

export type RefreshAreaProps = ComponentPropsWithRef<typeof ScrollView> & RefreshProps;

/** A scroll view that can be refreshed. */
export function RefreshArea({
  refreshing,
  onRefresh,
  contentContainerStyle,
  children,
  ...scroll
}: RefreshAreaProps) {
  const { pull, button, room } = refreshParts({ refreshing, onRefresh }, contentContainerStyle);
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      {...scroll}
      refreshControl={pull}
      contentContainerStyle={[contentContainerStyle, room]}
    >
      {children}
      {button}
    </ScrollView>
  );
}
