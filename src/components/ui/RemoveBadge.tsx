import { StyleSheet } from 'react-native';

import { colors, HIT_SLOP_TEXT, radius } from '@/lib/theme/tokens';

import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Icon } from './Icon';
import { Pressable } from './Pressable';

interface RemoveBadgeProps {
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A button in the corner of an added picture that removes it. */
export function RemoveBadge({ label, disabled, onPress }: RemoveBadgeProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      hitSlop={HIT_SLOP_TEXT}
      onPress={onPress}
      style={dimmedWhenPressed(styles.badge)}
    >
      <Icon name="close" size={13} color={colors.white} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 3,
    right: 3,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
});
