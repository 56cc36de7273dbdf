import { useState } from 'react';

/**
 * The fields of a form over a record that may be reloaded meanwhile. Fields that the user has not edited follow the
 * record, so that an old value is not saved over a new one.
 */
export function useEdits<Form extends object>(record: Form) {
  const [edits, setEdits] = useState<Partial<Form>>({});
  const change = (fields: Partial<Form>) => setEdits((held) => ({ ...held, ...fields }));
  return [{ ...record, ...edits }, change] as const;
}
