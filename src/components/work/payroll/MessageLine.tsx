import { Text } from 'react-native';

import { blockStyles } from '@/components/work/kit';

/** The result of the last change, for a footer, where it is visible from anywhere in a long list or form. */
export function MessageLine({ text }: { text: string }) {
  return (
    <Text aria-live="polite" style={blockStyles.muted}>
      {text}
    </Text>
  );
}
