import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { CheckMark } from './CheckMark';

interface AgreementProps {
  agreed: boolean;
  onToggle: () => void;
  /** Names the document if it cannot be opened from here. */
  label?: string;
  /** The documents, each an `AgreementDocument`, and what else the line says. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The box and the line that a member ticks before signing up, ordering or applying. */
export function Agreement({ agreed, onToggle, label = '我已阅读并同意', children, style }: AgreementProps) {
  return (
    <View style={[styles.line, style]}>
      <Pressable role="checkbox" aria-checked={agreed} onPress={() => onToggle()} style={styles.tick}>
        <CheckMark shape="round" checked={agreed} size={18} />
        <Text style={textStyles.captionMuted}>{label}</Text>
      </Pressable>
      {children}
    </View>
  );
}

export function AgreementDocument({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Pressable role="link" onPress={() => onPress()} style={styles.tick}>
      <Text style={[textStyles.captionMuted, styles.document]}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 3 },
  // High enough for a thumb, although the lines are closer together on a narrow phone.
  tick: { minHeight: 40, marginVertical: -spacing.xs, flexDirection: 'row', alignItems: 'center', gap: 6 },
  document: { color: colors.primary },
});
