/*
 * Draws an icon as a button with a fixed touch area around it, named for screen readers by its
 * label.
 */
import { StyleSheet, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { colors, HIT_SLOP_SMALL } from '@/lib/theme/tokens';

import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Icon } from './Icon';
import { Pressable } from './Pressable';

export interface IconButtonProps {
  icon: IconName;
  /** What a screen reader says. */
  label: string;
  onPress: () => void;
  size?: number;
  color?: string;
  disabled?: boolean;
  hitSlop?: PressableProps['hitSlop'];
  style?: StyleProp<ViewStyle>;
}

/**
 * While `disabled` is set, the icon takes the disabled colour and a `color` from the caller has no
 * effect.
 */
export function IconButton({
  icon,
  label,
  onPress,
  size = 22,
  color = colors.ink,
  disabled,
  hitSlop = HIT_SLOP_SMALL,
  style,
}: IconButtonProps) {
  // `onPress` is wrapped so that the caller's function gets no press event as an argument.
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={() => onPress()}
      style={dimmedWhenPressed([styles.area, style])}
    >
      <Icon name={icon} size={size} color={disabled ? colors.inkDisabled : color} />
    </Pressable>
  );
}

/**
 * The caller's `style` comes after this one and can change the 40 by 40 area.
 */
const styles = StyleSheet.create({
  area: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
