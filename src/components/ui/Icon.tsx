import Ionicons from '@expo/vector-icons/Ionicons';

import { colors } from '@/lib/theme/tokens';

import type { IconProps } from './Icon.types';

/** Hidden from screen readers: a glyph is a character, and would enter the name of the control around it. */
export function Icon({ name, size = 20, color = colors.ink, style }: IconProps) {
  return <Ionicons aria-hidden name={name} size={size} color={color} style={style} />;
}
