import { Text } from 'react-native';

import { fieldStyles } from './fieldStyles';

interface RowLabelProps {
  text: string;
  required?: boolean;
  disabled?: boolean;
}

export function RowLabel({ text, required, disabled }: RowLabelProps) {
  return (
    <Text numberOfLines={1} style={[fieldStyles.label, !disabled && fieldStyles.editableLabel]}>
      {required && <Text style={fieldStyles.star}>* </Text>}
      {text}
    </Text>
  );
}
