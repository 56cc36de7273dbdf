/*
 * Renders one small fact, with an optional leading dot and icon, to be set side by side with
 * others in a row.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, textStyles, type IconName } from '@/components/ui';

interface FactProps {
  text: string;
  icon?: IconName;
  /**
   * Colours the icon and the text; the dot keeps its own faint style.
   */
  color?: string;
  /** Whether it follows another fact on its line, after a dot. */
  follows?: boolean;
}

export function Fact({ text, icon, color = colors.inkSecondary, follows }: FactProps) {
  return (
    <View style={styles.fact}>
      {follows && <Text style={textStyles.microFaint}>·</Text>}
      {icon && <Icon name={icon} size={11} color={color} />}
      <Text style={[textStyles.micro, { color }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});
