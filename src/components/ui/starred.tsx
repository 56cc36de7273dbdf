import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { colors } from '@/lib/theme/tokens';

/** The star that ends a required field's label stands out. */
export function starred(label: string): ReactNode {
  if (!label.endsWith('*')) return label;
  return (
    <>
      {label.slice(0, -1)}
      <Text style={{ color: colors.accent }}>*</Text>
    </>
  );
}
