import { dateFieldOf } from '@/lib/work/kit/hrDate';

import { HrDateField } from './HrDateField';
import { HrInput, type HrInputProps } from './HrInput';

/** A text input, or a calendar field when its label spells out "YYYY-MM-DD". */
export function HrField(props: HrInputProps) {
  const dateField = dateFieldOf(props.label);
  return dateField ? (
    <HrDateField {...dateField} value={props.value} onChange={props.onChange} />
  ) : (
    <HrInput {...props} />
  );
}
