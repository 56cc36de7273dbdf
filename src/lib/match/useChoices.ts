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

  function many(field: ListFields<Form>) {
    const values = form[field] as string[];
    return { values, onToggle: (value: string) => setForm({ ...form, [field]: toggleValue(values, value) }) };
  }

  return { form, one, many };
}
