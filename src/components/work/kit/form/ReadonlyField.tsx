import { Text } from 'react-native';

import { ValueRow, type RowValue } from '../frame/ValueRow';
import { fieldStyles } from './fieldStyles';

export function ReadonlyField({
  label,
  value,
  suffix,
}: {
  label: string;
  value?: RowValue;
  suffix?: string;
}) {
  return (
    <ValueRow
      label={label}
      labelLines={1}
      value={value}
      after={!!suffix && <Text style={fieldStyles.suffix}>{suffix}</Text>}
      style={[fieldStyles.box, fieldStyles.readonly]}
      labelStyle={fieldStyles.label}
      valueStyle={fieldStyles.value}
    />
  );
}
