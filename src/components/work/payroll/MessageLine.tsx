import { Text } from 'react-native';

import { blockStyles } from '@/components/work/kit';

/** How the last change went. It stands in a footer, where it is seen from anywhere in a long list or form. */
export function MessageLine({ text }: { text: string }) {
  return (
    <Text aria-live="polite" style={blockStyles.muted}>
      {text}
    </Text>
  );
}
