import { PickerBase, type PickerValue } from '../frame/PickerBase';
import { fieldStyles } from './fieldStyles';
import { RowLabel } from './RowLabel';

interface PickerFieldProps extends PickerValue {
  label: string;
  required?: boolean;
}

export function PickerField({ label, required, ...picker }: PickerFieldProps) {
  return (
    <PickerBase
      {...picker}
      accessibilityLabel={picker.value ? `${label}，当前${picker.value}` : label}
      before={<RowLabel text={label} required={required} disabled={picker.disabled} />}
      style={[fieldStyles.box, picker.disabled && fieldStyles.disabled]}
      valueStyle={[fieldStyles.value, picker.disabled && fieldStyles.disabledValue]}
    />
  );
}
