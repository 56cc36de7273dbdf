import { Text } from 'react-native';

import { fieldStyles } from './fieldStyles';

export function RowLabel({ text, required }: { text: string; required?: boolean }) {
  return (
    <Text numberOfLines={1} style={fieldStyles.label}>
      {required && <Text style={fieldStyles.star}>* </Text>}
      {text}
    </Text>
  );
}
