import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, font, HIT_SLOP_TEXT, radius, spacing } from '@/lib/theme/tokens';

import { Icon } from './Icon';
import { IconButton } from './IconButton';
import { BareInput } from './TextField';

interface SearchBoxProps {
  query: string;
  placeholder: string;
  onChange: (query: string) => void;
  /** The keyboard's search key. */
  onSubmit?: () => void;
  autoFocus?: boolean;
  clearable?: boolean;
  maxLength?: number;
  style?: StyleProp<ViewStyle>;
}

export function SearchBox({
  query,
  placeholder,
  onChange,
  onSubmit,
  autoFocus,
  maxLength,
  style,
  clearable = true,
}: SearchBoxProps) {
  return (
    <View style={[styles.box, style]}>
      <Icon name="search" size={16} color={colors.inkTertiary} />
      <BareInput
        search
        aria-label={placeholder}
        placeholder={placeholder}
        value={query}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        autoFocus={autoFocus}
        maxLength={maxLength}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        style={styles.input}
      />
      {clearable && query !== '' && (
        <IconButton
          icon="close-circle"
          label="清空搜索"
          size={18}
          color={colors.inkTertiary}
          hitSlop={HIT_SLOP_TEXT}
          onPress={() => onChange('')}
          style={styles.clear}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    marginVertical: spacing.md,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  input: { flex: 1, height: '100%', fontSize: font.size.md },
  clear: { width: 24, height: 24 },
});
