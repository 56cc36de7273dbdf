/*
 * Draws a pressable text that dims under the finger, with its touch area widened beyond the words.
 */
import { StyleSheet, Text } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { HIT_SLOP_TEXT, spacing } from '@/lib/theme/tokens';

import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Pressable } from './Pressable';

/** A text action at the right end of an `AppHeader`. */
export function HeaderLink({ title, onPress }: { title: string; onPress: () => void }) {
  // `left: 0` comes after the spread and so replaces its left side: the touch area does not reach
  // over what stands before the link.
  return (
    <Pressable
      role="button"
      hitSlop={{ ...HIT_SLOP_TEXT, left: 0 }}
      onPress={onPress}
      style={dimmedWhenPressed(styles.link)}
    >
      <Text style={textStyles.link}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { paddingRight: spacing.sm },
});
