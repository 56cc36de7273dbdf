/** Values compare strictly: 0 is not the empty text, and a text never matches a number. */
export interface AIChoiceOption<Value extends number | string = number | string> {
  label: string;
  value: Value;
}

const distances = (kilometres: number[], unitsPerKm: number): AIChoiceOption<number>[] =>
  kilometres.map((km) => ({ label: km ? `${km}公里` : '全城', value: km * unitsPerKm }));

// Courts and lessons are searched in metres, group plays in kilometres. 0 is the whole city.
export const METER_DISTANCE_OPTIONS = distances([0, 5, 10, 20], 1000);
export const KM_DISTANCE_OPTIONS = distances([0, 3, 5, 10, 20, 50], 1);

export const TIME_PRESETS = [
  { label: '上午', start: '09:00', end: '12:00' },
  { label: '下午', start: '14:00', end: '18:00' },
  { label: '晚上', start: '18:00', end: '21:00' },
  { label: '全天', start: '06:00', end: '23:00' },
] as const;

/** Options from a table of labels and values, in its order. */
export const optionsOf = <Value extends number | string>(
  table: Record<string, Value>,
): AIChoiceOption<Value>[] => Object.entries(table).map(([label, value]) => ({ label, value }));

export const labelOf = (options: readonly AIChoiceOption[], value: number | string) =>
  options.find((option) => option.value === value)?.label ?? '';
