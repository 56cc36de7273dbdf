import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { spacing } from '@/lib/theme/tokens';

import { CheckMark } from './CheckMark';
import { dimmedWhenPressed } from './dimmedWhenPressed';

interface CheckRowProps {
  label: string;
  hint?: string;
  checked: boolean;
  /** One of several, of which exactly one is chosen. */
  radio?: boolean;
  disabled?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A mark and its words, pressed as one. */
export function CheckRow({ label, hint, checked, radio, disabled, onPress, style }: CheckRowProps) {
  return (
    <Pressable
      role={radio ? 'radio' : 'checkbox'}
      aria-label={label}
      aria-checked={checked}
      disabled={disabled}
      onPress={() => onPress()}
      style={dimmedWhenPressed([styles.row, style])}
    >
      <CheckMark checked={checked} shape={radio ? 'round' : 'square'} disabled={disabled} size={20} />
      <View style={styles.texts}>
        <Text style={disabled ? textStyles.bodyFaint : textStyles.body}>{label}</Text>
        {!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flexShrink: 1, gap: 2 },
});
