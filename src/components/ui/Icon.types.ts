/*
 * The props shared by the native and the browser `Icon`.
 */
import type { StyleProp, TextStyle } from 'react-native';

import type { IconName } from '@/lib/theme/icons';

export interface IconProps {
  name: IconName;
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}
