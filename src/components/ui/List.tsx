import { Platform, StyleSheet, View } from 'react-native';

import { refreshParts, type RefreshProps } from './refresh';
import { Rows } from './Rows';
import type { RowsProps } from './Rows.types';

export interface ListProps<T> extends Omit<RowsProps<T>, 'refreshControl'>, RefreshProps {
  /** Room between rows. A `gap` in the content's style would not work on the device. */
  gap?: number;
  /** The height of the header's first row, when a browser's reload button fits into its right end. */
  refreshRowHeight?: number;
}

/** A long list that draws only the rows near the screen. Rows are reused, so they keep no state of their own. */
export function List<T>({
  refreshing,
  onRefresh,
  gap,
  refreshRowHeight,
  renderItem,
  contentContainerStyle,
  ListHeaderComponent,
  ...rows
}: ListProps<T>) {
  const { pull, button, room } = refreshParts(
    { refreshing, onRefresh },
    contentContainerStyle,
    refreshRowHeight,
  );
  const columns = rows.numColumns ?? 1;

  return (
    <Rows
      onEndReachedThreshold={0.5}
      {...rows}
      renderItem={({ item, index }) => (
        <Cell item={item} index={index} columns={columns} gap={gap} renderItem={renderItem} />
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

interface CellProps<T> extends Pick<ListProps<T>, 'gap' | 'renderItem'> {
  item: T;
  index: number;
  columns: number;
}

// A component of its own, which the compiler remembers: a browser's list asks for all its rows again as it scrolls.
function Cell<T>({ item, index, columns, gap, renderItem }: CellProps<T>) {
  // The device's list sizes the cells of a grid itself.
  const width = Platform.OS === 'web' && { width: `${100 / columns}%` as const };
  return <View style={[width, index >= columns && { paddingTop: gap }]}>{renderItem({ item, index })}</View>;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
});
