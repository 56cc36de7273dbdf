import { Platform, StyleSheet, View } from 'react-native';

import { useClearEnd } from './bottomInset';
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
  ...rows
}: ListProps<T>) {
  const { pull, offer } = refreshParts({ refreshing, onRefresh });
  const content = useClearEnd([styles.content, contentContainerStyle]);
  const columns = rows.numColumns ?? 1;

  return (
    <>
      <Rows
        onEndReachedThreshold={0.5}
        {...rows}
        renderItem={({ item, index }) => (
          <Cell item={item} index={index} columns={columns} gap={gap} renderItem={renderItem} />
        )}
        refreshControl={pull}
        contentContainerStyle={content}
      />
      {offer}
    </>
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
