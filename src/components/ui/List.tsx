import { StyleSheet, View } from 'react-native';

import { useClearEnd } from './bottomInset';
import { refreshParts, type RefreshProps } from './refresh';
import { Rows } from './Rows';
import type { RowsProps } from './Rows.types';

export interface ListProps<T> extends Omit<RowsProps<T>, 'refreshControl'>, RefreshProps {
  /** Room between rows. A `gap` in the content's style would not work on the device. */
  gap?: number;
}

/** A long list. A phone draws only the rows near the screen and reuses them, so they keep no state of their own. */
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

// A component of its own, which the compiler caches: a list asks for all its rows again when one is added.
function Cell<T>({ item, index, columns, gap, renderItem }: CellProps<T>) {
  return <View style={index >= columns && { paddingTop: gap }}>{renderItem({ item, index })}</View>;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
});
