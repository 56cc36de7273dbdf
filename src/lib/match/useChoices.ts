import { useState } from 'react';

import { toggleValue } from '@/lib/format/toggleValue';

type ListFields<Form> = { [Field in keyof Form]: Form[Field] extends string[] ? Field : never }[keyof Form];

/** The draft of a matching form. `one` and `many` give a field's props for its chips. */
export function useChoices<Form extends object>(initial: Form) {
  const [form, setForm] = useState(initial);

  const one = <Field extends keyof Form>(field: Field) => ({
    value: form[field],
    onChange: (value: Form[Field]) => setForm((before) => ({ ...before, [field]: value })),
  });

  const many = (field: ListFields<Form>) => ({
    values: form[field] as string[],
    onToggle: (value: string) =>
      setForm((before) => ({ ...before, [field]: toggleValue(before[field] as string[], value) })),
  });

  return { form, one, many };
}
