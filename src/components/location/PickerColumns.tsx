import { useRef, useState, type ReactNode } from 'react';
import {
  ActivityIndicator,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type ScrollViewInstance,
} from 'react-native';

import { colors, font, Icon, pressedState, radius, spacing, textStyles, useTextWidth } from '@/components/ui';
import { useWideLayout } from '@/lib/navigation/wide';

const ROW_HEIGHT = 44;
/** The height of everything in the side panel above and below the columns. */
const PANEL_CHROME = 220;

/** The columns and the search results have one height, so that the sheet does not move while the member types. */
export function Columns({ height, children }: { height: number; children: ReactNode }) {
  const panelRoom = useWindowDimensions().height - PANEL_CHROME;
  const wide = useWideLayout();
  return (
    <View style={[styles.columns, { height: wide ? Math.max(height, panelRoom) : height }]}>{children}</View>
  );
}

interface ColumnProps {
  label: string;
  /** A leading column, shaded. Without a width, a column takes its `share` of what is left. */
  width?: number;
  share?: number;
  /** The row that is in view when the column first appears. */
  startRow?: number;
  children: ReactNode;
}

export function Column({ label, startRow = 0, width, share = 1, children }: ColumnProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const leadingWidth = useTextWidth(width ?? 0);
  const [startY] = useState(Math.max(0, startRow - 4) * ROW_HEIGHT);
  return (
    <View
      role="group"
      aria-label={label}
      style={width ? [styles.leading, { width: leadingWidth }] : { flex: share }}
    >
      <ScrollView
        ref={scroller}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.rows}
        onLayout={() => scroller.current?.scrollTo({ y: startY, animated: false })}
      >
        {children}
      </ScrollView>
    </View>
  );
}

interface AreaRowProps {
  name: string;
  selected?: boolean;
  /** Shown at the right. */
  count?: string;
  /** The member's current location. */
  checked?: boolean;
  onPress: () => void;
}

export function AreaRow({ name, selected = false, count, checked = false, onPress }: AreaRowProps) {
  const marked = selected || checked;
  return (
    <Pressable
      role="button"
      {...pressedState(marked)}
      onPress={onPress}
      style={({ pressed }) => [styles.row, (selected || pressed) && styles.selectedRow]}
    >
      <Text numberOfLines={2} style={[styles.name, marked && styles.markedName]}>
        {name}
      </Text>
      {!!count && <Text style={textStyles.captionFaint}>{count}</Text>}
      {checked && <Icon name="checkmark" size={16} color={colors.primary} />}
    </Pressable>
  );
}

export const ColumnSpinner = () => <ActivityIndicator color={colors.primary} style={styles.note} />;

export const ColumnHint = ({ text }: { text: string }) => (
  <Text style={[styles.note, styles.hint]}>{text}</Text>
);

const styles = StyleSheet.create({
  columns: { flexDirection: 'row' },
  leading: { borderRadius: radius.md, overflow: 'hidden', backgroundColor: colors.bg },
  rows: { paddingBottom: spacing.xl },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.md,
  },
  selectedRow: { backgroundColor: colors.primarySoft },
  name: { ...textStyles.body, flex: 1, lineHeight: 19 },
  markedName: { color: colors.primary, fontWeight: font.weight.semibold },
  note: { marginTop: spacing.xxxl },
  hint: { ...textStyles.detailFaint, textAlign: 'center' },
});
