import { useState } from 'react';

/**
 * A form over a record on the screen, of which a newer copy may be on its way: what was not edited follows it,
 * and does not go out as it once was.
 */
export function useEdits<Form extends object>(record: Form) {
  const [edits, setEdits] = useState<Partial<Form>>({});
  const change = (fields: Partial<Form>) => setEdits((held) => ({ ...held, ...fields }));
  return [{ ...record, ...edits }, change] as const;
}
