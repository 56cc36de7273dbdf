import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { colors } from '@/lib/theme/tokens';

/** Colours the star at the end of a required field's label. */
export function starred(label: string): ReactNode {
  if (!label.endsWith('*')) return label;
  return (
    <>
      {label.slice(0, -1)}
      <Text style={{ color: colors.accent }}>*</Text>
    </>
  );
}
