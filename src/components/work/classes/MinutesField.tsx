/*
 * Lets somebody pick a number of minutes from a sheet, and offers a ready-made version for the
 * confirm time. The caller holds the value, where null means nothing chosen yet.
 */
import { FormOptionSheet, FormPickerField, withoutStar } from '@/components/work/kit/formPickers';
import {
  CONFIRM_TIME_OPTIONS,
  confirmTimeLabel,
  withCurrentOption,
  type NumberOption,
} from '@/lib/work/classes/labels';
import { usePending } from '@/lib/work/kit/usePending';

interface MinutesFieldProps {
  label: string;
  options: readonly NumberOption[];
  labelOf: (minutes: number) => string;
  value: number | null;
  /**
   * Called only with a real number: an empty choice from the sheet is ignored.
   */
  onChange: (minutes: number) => void;
}

export function MinutesField({ label, options, labelOf, value, onChange }: MinutesFieldProps) {
  // Opening stores the current value as the choice, and the options are built around that choice,
  // so the list does not shift when a pick changes value.
  const sheet = usePending(value);
  const title = withoutStar(label);
  return (
    <>
      <FormPickerField
        label={label}
        value={value === null ? '' : labelOf(value)}
        placeholder={`请选择${title}`}
        onPress={() => sheet.open(value)}
      />
      <FormOptionSheet
        visible={sheet.visible}
        title={title}
        options={withCurrentOption(options, sheet.choice, labelOf)}
        selected={value === null ? [] : [value]}
        onChange={([minutes]) => minutes !== undefined && onChange(minutes)}
        onClose={sheet.close}
      />
    </>
  );
}

export const ConfirmTimeField = (field: Pick<MinutesFieldProps, 'value' | 'onChange'>) => (
  <MinutesField {...field} label="确认时间" options={CONFIRM_TIME_OPTIONS} labelOf={confirmTimeLabel} />
);
