import { Platform, StyleSheet, View } from 'react-native';

import { refreshParts, type RefreshProps } from './refresh';
import { Rows } from './Rows';
import type { RowsProps } from './Rows.types';

export interface ListProps<T> extends Omit<RowsProps<T>, 'refreshControl'>, RefreshProps {
  /** Room between rows. A `gap` in the content's style would not work on the device. */
  gap?: number;
}

/** A long list that draws only the rows near the screen. Rows are reused, so they keep no state of their own. */
export function List<T>({
  refreshing,
  onRefresh,
  gap,
  renderItem,
  contentContainerStyle,
  ListHeaderComponent,
  ...rows
}: ListProps<T>) {
  const { pull, button, room } = refreshParts({ refreshing, onRefresh }, contentContainerStyle);
  const columns = rows.numColumns ?? 1;
  // The device's list sizes the cells of a grid itself.
  const cell = Platform.OS === 'web' && { width: `${100 / columns}%` as const };

  return (
    <Rows
      onEndReachedThreshold={0.5}
      {...rows}
      renderItem={(row) => (
        <View style={[cell, row.index >= columns && { paddingTop: gap }]}>{renderItem(row)}</View>
      )}
      refreshControl={pull}
      contentContainerStyle={[styles.content, contentContainerStyle, room]}
      ListHeaderComponent={
        <>
          {button}
          {ListHeaderComponent}
        </>
      }
    />
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
});
