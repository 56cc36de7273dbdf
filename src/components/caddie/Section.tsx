import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { Block, textStyles } from '@/components/ui';

export function Section({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) {
  return (
    <Block title={title} aside={!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}>
      {children}
    </Block>
  );
}
