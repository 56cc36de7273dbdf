import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { BareInput, colors, font, Icon, radius, spacing, TextAction, type InputProps } from '@/components/ui';
import { searchText } from '@/lib/format/text';

interface SearchFieldProps extends Omit<InputProps, 'style'> {
  /** Adds the search button; the keyboard's search key calls it too. */
  onSearch?: () => void;
  right?: ReactNode;
  /** A grey box, for use on a white surface. */
  soft?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function SearchField({
  onSearch,
  right,
  soft,
  style,
  accessibilityLabel,
  ...input
}: SearchFieldProps) {
  return (
    <View style={[styles.row, style]}>
      <View style={[styles.box, soft && styles.soft]}>
        <Icon name="search" size={16} color={colors.inkTertiary} />
        <BareInput
          search
          aria-label={accessibilityLabel ?? input.placeholder}
          returnKeyType="search"
          clearButtonMode="while-editing"
          meaning={searchText}
          {...input}
          onSubmitEditing={(event) => {
            input.onSubmitEditing?.(event);
            onSearch?.();
          }}
          style={styles.input}
        />
        {onSearch && <TextAction label="搜索" onPress={() => onSearch()} />}
      </View>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 10,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  soft: { backgroundColor: colors.surfaceAlt },
  input: {
    flex: 1,
    alignSelf: 'stretch',
    fontSize: font.size.md,
  },
});
